#include "support/GameDevScenes.h"

#include "core/helpers/SceneObjects.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Camera.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"

#include <algorithm>
#include <filesystem>

namespace {
constexpr std::pair<std::string_view, const char*> INTENDED_ERRORS[] = {
	{"FlatNormals", "OBSOLETE triangles SET"},
	{"WordBaker", "NOT IMPLEMENTED in RELEASE"},
	{"WordBaker", "obsolete, LOCALIZATION disabled"},
	{"Status", "OnDebugParallel 100"},
	{"Status", "call: "},
	{"Status", "finished: "}};
} // namespace

std::vector<std::string> DevScenes::Names() {
	std::vector<std::string> names;
	for (const auto& file : std::filesystem::directory_iterator(Resources::Root() + "/Scenes/Dev"))
		names.push_back(file.path().stem());
	std::ranges::sort(names);
	return names;
}

void DevScenes::Open(TestApp& app, std::string_view name) {
	for (const auto& [scene, error] : INTENDED_ERRORS)
		if (scene == name) app.ExpectError(error);
	Scenes::Load("Dev/" + std::string(name), false);
	app.Step(3);
}

SceneObject& DevScenes::Find(std::string_view object) {
	for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
		if (SceneObject* found = FindTransform(*root, object)) return *found;
	throw std::out_of_range("no object named " + std::string(object));
}

void DevScenes::Tap(TestApp& app, std::string_view button) {
	const auto corners = dynamic_cast<RectTransform&>(Find(button)).WorldCorners();
	const Vec3 center = Find(button).FindAbove<Canvas>()->RootCamera()->ToScreen((corners[0] + corners[2]) / 2);
	InputFeed::FingerDown(0, {center.x, center.y});
	app.Step();
	InputFeed::FingerUp(0);
	app.Step();
}

void DevScenes::Drag(TestApp& app, Vec2 from, Vec2 to) {
	constexpr int STEPS = 4;
	InputFeed::FingerDown(0, from);
	app.Step();
	for (int i = 1; i <= STEPS; i++) {
		InputFeed::FingerMove(0, Lerp(from, to, float(i) / STEPS));
		app.Step();
	}
}
