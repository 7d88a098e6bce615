#include "support/GameWorld.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Camera.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "persistence/PlayerManager.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

static void Start(TestApp& app) {
	Scenes::Load("First", false);
	app.StepUntil([] { return PanelManager::IsShowingPanel(PanelManager::common_MainMenu); });
}

static TestApp& Shared() {
	static std::unique_ptr<TestApp> app;
	if (!app) {
		app = std::make_unique<TestApp>();
		struct End : testing::Environment { // before the statics of the libraries go
			void TearDown() override { app.reset(); }
		};
		testing::AddGlobalTestEnvironment(new End);
		Start(*app);
	}
	return *app;
}

static void WipePlayer() {
	PlayerBase& player = *PlayerManager::Default();
	PlayerBase fresh;
	fresh.userName = player.userName;
	player = std::move(fresh);
	player.InitNewPlayer();
	player.Validate();
	GameManager::ResetWristRestCounter(GameManager::WristResetType::Init);
}

GameWorld::GameWorld() : app_(Shared()) {
	if (!PanelManager::IsShowingPanel(PanelManager::common_MainMenu)) {
		GameManager::forceEndGame();
		GameManager::TryDoLogicChange("mainmenu", true);
	}
	WaitForPanel(PanelManager::common_MainMenu);
	WipePlayer();
	GameManager::ForceResetAllStatsAfterGame();
}

GameWorld::GameWorld(TestApp& app) : app_(app) {
	Start(app);
	WaitForPanel(PanelManager::common_MainMenu);
}

GameWorld& GameWorld::FlyFor(float seconds) {
	app_.Step(int(seconds * 60 + 0.5f));
	return *this;
}

GameWorld& GameWorld::WaitForPanel(std::string_view panel, float seconds) {
	const auto stands = [&] { return PanelManager::IsShowingPanel(panel) && PanelManager::CanSwitchPanel(); };
	EXPECT_TRUE(app_.StepUntil(stands, seconds)) << panel << " doesn't come";
	return *this;
}

static RectTransform* ShownElement(const SceneObject& object, std::string_view name) {
	if (!object.ActiveInHierarchy()) return nullptr;
	for (const Ref<SceneObject>& child : object.Children()) {
		if (child->name == name && child->ActiveInHierarchy()) return dynamic_cast<RectTransform*>(child.Get());
		if (RectTransform* found = ShownElement(*child, name)) return found;
	}
	return nullptr;
}

GameWorld& GameWorld::Tap(std::string_view name) {
	RectTransform* element = nullptr;
	for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
		if (!element) element = ShownElement(*root, name);
	EXPECT_TRUE(element) << "not on the screen: " << name;
	if (!element) return *this;
	const auto corners = element->WorldCorners();
	const Vec3 middle = element->FindAbove<Canvas>()->RootCamera()->ToScreen((corners[0] + corners[2]) * 0.5f);
	std::vector<Ref<Graphic>> hits;
	const auto isOnTop = [&] { // once it has faded in
		hits.clear();
		Canvas::Raycast({middle.x, middle.y}, hits);
		return !hits.empty() && hits.front()->Owner().IsBelow(*element);
	};
	EXPECT_TRUE(app_.StepUntil(isOnTop, 3)) << "can't be touched: " << name;
	InputFeed::FingerDown(0, {middle.x, middle.y});
	app_.Step(3);
	InputFeed::FingerUp(0);
	app_.Step(3);
	return *this;
}
