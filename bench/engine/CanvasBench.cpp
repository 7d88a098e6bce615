/*
 * Measures the time and allocations of rebuilding a canvas of text labels and listing its items.
 * Each frame rewrites the first N labels, rebuilds all canvases and asks the camera for its items;
 * with N = 0 it shows the cost of an unchanged page.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasItems.h"
#include "engine/canvas/Text.h"
#include "engine/frame/App.h"
#include "engine/render/Camera.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

// A page of sixty labels, of which `range` change every frame.
static void Labels(benchmark::State& state) {
	App app({.window = false, .draw = false, .sound = false});
	Camera& camera = SceneObject::New("camera")->Add<Camera>();
	camera.orthographic = true;
	const Ref<RectTransform> screen = RectTransform::New("screen");
	screen->Add<Canvas>().camera = &camera;
	std::vector<Text*> labels;
	for (int i = 0; i < 60; i++) {
		labels.push_back(&RectTransform::New("label", screen.Get())->Add<Text>());
		labels.back()->SetText("1234567");
	}
	int score = 1000000;
	const auto frame = [&] {
		for (int i = 0; i < state.range(0); i++) {
			std::string& text = labels[i]->TextEditBuf();
			text.clear();
			// Writes the digits in reverse, so 1000002 becomes 2000001. That is enough to change
			// the text, and needs no temporary string.
			for (int rest = score++; rest; rest /= 10) text += char('0' + rest % 10);
			labels[i]->ForceDirtyNow();
		}
		Canvas::RebuildAll();
		benchmark::DoNotOptimize(CanvasItems(camera).size());
	};
	// Lets buffers grow before allocations are counted.
	for (int i = 0; i < 100; i++) frame();
	const size_t before = Allocations();
	for (auto _ : state) frame();
	state.counters["allocations"] =
		benchmark::Counter(double(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(Labels)->Name("canvas/60 labels, N changed per frame")->Arg(0)->Arg(5)->Unit(benchmark::kMicrosecond);
