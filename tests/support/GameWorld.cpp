#include "support/GameWorld.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Camera.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

static std::unique_ptr<TestApp>& Shared() {
	static std::unique_ptr<TestApp> app;
	return app;
}

void GameWorld::Start(TestApp& app) {
	app.ExpectError("Level has INVALID Logic name"); // until the levels are there
	Scenes::Load("First", false);
	for (int frame = 0; frame < 60 * 20 && !PanelManager::IsShowingPanel(PanelManager::common_MainMenu); frame++) app.Step();
}

GameWorld::GameWorld() {
	if (!Shared()) {
		Shared() = std::make_unique<TestApp>();
		struct End : testing::Environment { // before the statics of the libraries go
			void TearDown() override { Shared().reset(); }
		};
		testing::AddGlobalTestEnvironment(new End);
		Start(Engine());
	} else if (!PanelManager::IsShowingPanel(PanelManager::common_MainMenu)) {
		GameManager::ExitGameDuringPlay();
	}
	WaitForPanel(PanelManager::common_MainMenu);
}

TestApp& GameWorld::Engine() { return *Shared(); }

GameWorld& GameWorld::FlyFor(float seconds) {
	Engine().Step(int(seconds * 60 + 0.5f));
	return *this;
}

GameWorld& GameWorld::WaitForPanel(std::string_view panel, float seconds) {
	const auto stands = [&] { return PanelManager::IsShowingPanel(panel) && PanelManager::CanSwitchPanel(); };
	for (int frame = 0; frame < int(seconds * 60) && !stands(); frame++) Engine().Step();
	EXPECT_TRUE(stands()) << panel << " doesn't come";
	return *this;
}

static Graphic* Touchable(const SceneObject& object, std::string_view name, bool below) {
	below = below || object.name == name;
	if (!object.ActiveInHierarchy()) return nullptr;
	if (Graphic* graphic = below ? object.Find<Graphic>() : nullptr; graphic && graphic->raycastTarget) return graphic;
	for (const Ref<SceneObject>& child : object.Children())
		if (Graphic* found = Touchable(*child, name, below)) return found;
	return nullptr;
}

GameWorld& GameWorld::Tap(std::string_view element) {
	Graphic* target = nullptr;
	for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
		if (!target) target = Touchable(*root, element, false);
	EXPECT_TRUE(target) << "nothing to touch: " << element;
	if (!target) return *this;
	const auto corners = target->Rectangle().WorldCorners();
	const Camera* camera = target->FindCanvas()->RootCamera();
	const Vec3 middle = camera->ToScreen((corners[0] + corners[2]) * 0.5f);
	InputFeed::FingerDown(0, {middle.x, middle.y});
	Engine().Step(3);
	InputFeed::FingerUp(0);
	Engine().Step(3);
	return *this;
}
