/*
 * Measures the engine's own overhead without window, drawing or sound: stepping an app with no
 * objects of its own, copying a small object tree, and moving many objects before reading their
 * transforms. Each benchmark starts its own app, which must outlive the objects made in it.
 */
#include "engine/frame/App.h"
#include "engine/objects/Describe.h"
#include "engine/objects/Lifecycle.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

static AppSettings Quiet() {
	AppSettings settings;
	settings.window = settings.draw = settings.sound = false;
	settings.data = "/tmp";
	return settings;
}

namespace {
// Gives the copies a string, a number and a reference to carry.
class Cargo : public Component {
	COMPONENT(Cargo, Component)
public:
	std::string title;
	float weight = 1;
	Ref<SceneObject> owner;
	void OnFrame() override { weight += 1; }
};
DESCRIBE(Cargo, (title, weight, owner), ())
} // namespace

static void EmptyFrame(benchmark::State& state) {
	App app(Quiet());
	// The first frames may allocate what later ones reuse, so they run before the count.
	for (int i = 0; i < 10; i++) app.Step(1 / 60.0);
	const size_t before = Allocations();
	for (auto _ : state) app.Step(1 / 60.0);
	state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}
BENCHMARK(EmptyFrame)->Name("engine/empty frame (aim: below 0.1 ms)")->Unit(benchmark::kMillisecond);

static void Instantiations(benchmark::State& state) {
	App app(Quiet());
	const Ref<SceneObject> source = SceneObject::NewAsleep("ship");
	// The root and its nine parts all refer to the root, so the template holds references into
	// itself.
	source->Add<Cargo>().owner = source;
	for (int i = 0; i < 9; i++) {
		const Ref<SceneObject> part = SceneObject::NewAsleep("part");
		part->Add<Cargo>().owner = source;
		part->SetParent(source.Get(), false);
	}
	for (auto _ : state) {
		for (int i = 0; i < 120; i++) Instantiate(*source);
		state.PauseTiming();
		// Clears up outside the timing, so that the 1200 objects of one iteration don't burden the
		// next.
		Lifecycle::Get().EndAll();
		state.ResumeTiming();
	}
}
BENCHMARK(Instantiations)
	->Name("engine/120 copies of a template of ten (aim: below 0.5 ms)")
	->Unit(benchmark::kMillisecond);

static void Moving(benchmark::State& state) {
	App app(Quiet());
	std::vector<Ref<SceneObject>> objects;
	for (int i = 0; i < 5000; i++) {
		// Every tenth object is a root and the parent of the nine after it: 4999 belongs to 4990.
		// A parent so exists before its children.
		SceneObject* parent = i % 10 ? objects[size_t(i / 10 * 10)].Get() : nullptr;
		objects.push_back(SceneObject::New("", parent));
	}
	float x = 0;
	for (auto _ : state) {
		// A new position each time, so that no move can be skipped as unchanged.
		x += 1;
		for (const Ref<SceneObject>& object : objects) object->SetLocalPosition({x, 0, 0});
		// Reads after all moves, when both parents and children have changed.
		for (const Ref<SceneObject>& object : objects) {
			Mat4 toWorld = object->ToWorld();
			benchmark::DoNotOptimize(toWorld);
		}
	}
}
BENCHMARK(Moving)->Name("engine/5000 objects moved and read (aim: below 0.5 ms)")->Unit(benchmark::kMillisecond);
