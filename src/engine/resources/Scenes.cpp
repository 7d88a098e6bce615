/*
 * Queues scene loads and unloads and carries them out when RunRequests is called. Each load gets
 * its own number, under which Lifecycle takes in the objects and later ends the scene. `loaded`
 * ties names to these numbers, and a name may occur in it more than once.
 */
#include "engine/resources/Scenes.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/resources/Builder.h"

namespace Scenes {
namespace {
struct State {
	struct Request {
		std::string name;
		enum { Replace, Add, Remove } what;
	};
	struct Loaded {
		std::string name;
		int number;
	};
	std::vector<Request> requests;
	std::vector<Loaded> loaded;
	int last = RUNTIME_SCENE;
};
} // namespace

static std::string FileOf(std::string_view name) { return "Scenes/" + std::string(name); }

void Load(std::string_view name, bool additive) {
	if (!CanLoad(name)) return Log::Error("no such scene: " + std::string(name));
	PerApp<State>().requests.push_back({std::string(name), additive ? State::Request::Add : State::Request::Replace});
}

// Not checked here, since a load of the same scene may still be queued ahead of it.
void Unload(std::string_view name) { PerApp<State>().requests.push_back({std::string(name), State::Request::Remove}); }

bool CanLoad(std::string_view name) { return !name.empty() && CanBuild(FileOf(name)); }

bool IsLoaded(std::string_view name) {
	for (const State::Loaded& scene : PerApp<State>().loaded)
		if (scene.name == name) return true;
	return false;
}

int Count() { return int(PerApp<State>().loaded.size()); }
bool IsAnyRequested() { return !PerApp<State>().requests.empty(); }

static void LoadNow(const std::string& name, bool additive) {
	State& state = PerApp<State>();
	Lifecycle& life = Lifecycle::Get();
	if (!additive) {
		life.EndScene(0);
		state.loaded.clear();
	}
	const int number = ++state.last;
	state.loaded.push_back({name, number});
	// Set while the objects are built and entered; the reset below keeps those made later out of
	// this scene.
	life.loadingScene = number;
	std::vector<Ref<SceneObject>> objects = BuildObjects(FileOf(name));
	for (const Ref<SceneObject>& object : objects) life.EnterScene(*object);
	life.loadingScene = RUNTIME_SCENE;
}

void RunRequests() {
	State& state = PerApp<State>();
	// Taken out first: a request made while these run goes into the new queue and waits for the
	// next call.
	const std::vector<State::Request> requests = std::exchange(state.requests, {});
	for (const State::Request& request : requests) {
		if (request.what != State::Request::Remove) {
			LoadNow(request.name, request.what == State::Request::Add);
			continue;
		}
		// Ends only the oldest load of that name: after two additive loads of one scene, one
		// unload leaves the second.
		for (size_t i = 0; i < state.loaded.size(); i++) {
			if (state.loaded[i].name != request.name) continue;
			const int number = state.loaded[i].number;
			state.loaded.erase(state.loaded.begin() + std::ptrdiff_t(i));
			Lifecycle::Get().EndScene(number);
			break;
		}
	}
}
} // namespace Scenes
