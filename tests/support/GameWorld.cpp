/*
 * Operates the game as a player would, by finding interface elements, touching them and stepping
 * the app until the pages respond. Worlds made without an argument share one app, which is brought
 * back to the main menu with a fresh player each time; a world made for a given app boots that one
 * instead. Elements are named by paths, and Tap waits until such an element stands still and can
 * really be reached. Failures are mostly reported to the test without stopping it, so a chain of
 * calls runs on after one.
 */
#include "support/GameWorld.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/input/InputFeed.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "persistence/PlayerManager.h"
#include "ui/pages/SelectedLevel.h"
#include "ui/screens/ViewGroup.h"

#include <gtest/gtest.h>

static void Boot(TestApp& app) {
	Scenes::Load("First", false);
	app.StepUntil([] { return PanelManager::IsShowingPanel(PanelManager::common_MainMenu); });
}

// Boots the app on first use and keeps it for the tests that follow, since each boot loads the
// first scene and waits for the menu.
static TestApp& Shared() {
	static std::unique_ptr<TestApp> app;
	if (!app) {
		app = std::make_unique<TestApp>();
		struct End : testing::Environment { // runs before the libraries' static destructors
			void TearDown() override { app.reset(); }
		};
		// GoogleTest takes ownership of the environment and deletes it, hence the plain new.
		testing::AddGlobalTestEnvironment(new End);
		Boot(*app);
	}
	return *app;
}

static void WipePlayer() {
	PlayerBase& player = *PlayerManager::Default();
	PlayerBase fresh;
	fresh.userName = player.userName;
	// Assigns into the existing player instead of replacing it, so references to it stay valid.
	// The user name is carried over because the save file's name is derived from it.
	player = std::move(fresh);
	player.InitNewPlayer();
	player.Validate();
	GameManager::ResetWristRestCounter(GameManager::WristResetType::Init);
}

GameWorld::GameWorld() : app_(Shared()) {
	if (!PanelManager::IsShowingPanel(PanelManager::common_MainMenu)) {
		GameManager::forceEndGame();
		// If the change of mode is refused, the menu page is shown directly, as the wait below
		// needs it in either case.
		if (!GameManager::TryDoLogicChange("mainmenu", true))
			PanelManager::ShowView_Stacked(PanelManager::common_MainMenu);
	}
	WaitForPanel(PanelManager::common_MainMenu);
	// The player is wiped only after the old game has been ended and the menu has settled, so that
	// the ending game can't book anything on the fresh player.
	WipePlayer();
	GameManager::ForceResetAllStatsAfterGame();
}

GameWorld::GameWorld(TestApp& app) : app_(app) {
	Boot(app);
	WaitForPanel(PanelManager::common_MainMenu);
}

GameWorld& GameWorld::FlyFor(float seconds) {
	// Rounds to whole frames at 60 per second: 0.33 s is 19.8 frames and becomes 20.
	app_.Step(int(seconds * 60 + 0.5f));
	return *this;
}

GameWorld& GameWorld::WaitForPanel(std::string_view panel, float seconds) {
	const auto isSettled = [&] { return PanelManager::IsShowingPanel(panel) && PanelManager::CanSwitchPanel(); };
	EXPECT_TRUE(app_.StepUntil(isSettled, seconds)) << "timed out waiting for " << panel;
	return *this;
}

// "A/B" is an object B anywhere below an object A.
static void FindElements(SceneObject& object, std::string_view path, std::vector<RectTransform*>& found) {
	// An inactive object hides everything below it, so the search stops here.
	if (!object.ActiveInHierarchy()) return;
	const size_t slash = path.find('/');
	// A match uses up the first part of the path, and the rest is looked for at any depth below.
	// The path is a copy, so siblings still search for the full one. After the last part the
	// search goes on, which also finds elements of the same name nested inside.
	if (object.name == path.substr(0, slash)) {
		if (slash != path.npos)
			path.remove_prefix(slash + 1);
		else if (auto* rect = dynamic_cast<RectTransform*>(&object))
			found.push_back(rect);
	}
	for (const Ref<SceneObject>& child : object.Children()) FindElements(*child, path, found);
}

static std::vector<RectTransform*> FindElements(std::string_view path) {
	std::vector<RectTransform*> found;
	for (const Ref<SceneObject>& root : Lifecycle::Get().roots) FindElements(*root, path, found);
	return found;
}

// The screen point at which a finger would reach one of the elements with that path right now.
static std::optional<Vec2> TouchPoint(std::string_view path, Vec2 fraction) {
	for (const RectTransform* element : FindElements(path)) {
		const Rect local = element->LocalRect();
		const Vec3 world =
			TransformPoint(element->ToWorld(), {local.x + local.w * fraction.x, local.y + local.h * fraction.y, 0});
		const Vec3 screen = element->FindAbove<Canvas>()->RootCamera()->ToScreen(world);
		const Vec2 point{screen.x, screen.y};
		// Other elements may share the path, so one that is off the screen is passed over rather
		// than ending the search.
		if (point.x < 0 || point.x > Screen::Width() || point.y < 0 || point.y > Screen::Height()) continue;
		std::vector<Ref<Graphic>> hits;
		Canvas::Raycast(point, hits);
		// Only the frontmost hit counts: an element covered by an overlay can't be touched, even
		// though it is active and on the screen.
		if (!hits.empty() && hits.front()->Owner().IsBelow(*element)) return point;
	}
	return std::nullopt;
}

bool GameWorld::CanTap(std::string_view path) const { return TouchPoint(path, {0.5f, 0.5f}).has_value(); }

std::optional<Vec2> GameWorld::AwaitTouchPoint(std::string_view path, Vec2 fraction) {
	std::optional<Vec2> point;
	const auto standsStill = [&] { // it has faded in, and its page has stopped sliding
		// Stores the new point and gets the previous one back. Two successive looks must agree, so
		// a single look is never enough and a sliding element keeps the wait going.
		const std::optional<Vec2> before = std::exchange(point, TouchPoint(path, fraction));
		return point && before && Same(*point, *before);
	};
	if (app_.StepUntil(standsStill, 4)) return point;
	ADD_FAILURE() << "can't be touched: " << path;
	return std::nullopt;
}

GameWorld& GameWorld::Tap(std::string_view path, Vec2 fraction) {
	const std::optional<Vec2> point = AwaitTouchPoint(path, fraction);
	// The failure has already been reported by AwaitTouchPoint.
	if (!point) return *this;
	InputFeed::FingerDown(0, *point);
	// The finger stays down for several frames and the release gets as many, so that the interface
	// sees both as separate events.
	app_.Step(3);
	InputFeed::FingerUp(0);
	app_.Step(3);
	return *this;
}

RectTransform& GameWorld::Element(std::string_view path) const {
	const std::vector<RectTransform*> found = FindElements(path);
	// Throws instead of noting a failure, because there is no element to which a reference could
	// be returned.
	if (found.empty()) throw std::runtime_error("no such element: " + std::string(path));
	return *found.front();
}

std::string GameWorld::TextOf(std::string_view path) const { return Element(path).FindBelow<Text>()->GetText(); }

GameWorld& GameWorld::OpenLevel(std::string_view level) {
	GameManager::Progress().SetTutorialPlayed(true); // or START would go straight into it
	Tap("Coins").Tap("MainMenu/Start").WaitForPanel(PanelManager::common_LevelSelection);
	// One tap per level at most, so an unknown name ends the loop and fails the check below
	// instead of going round forever.
	for (int i = 0; i < LevelSetups::LevelCount() && SelectedLevel::Name() != level; i++) Tap("NextLevel");
	EXPECT_EQ(SelectedLevel::Name(), level);
	return *this;
}

GameWorld& GameWorld::Start(std::string_view level, int stage) {
	LevelData record = GameManager::Progress().PersistentLevelData(level);
	// Marks the stage before the wanted one as the last cleared, so that the wanted one can be
	// chosen.
	record.SetMaxStageCleared(stage - 1);
	GameManager::Progress().PersistentLevelData(level, record);

	OpenLevel(level);
	// The number of taps is fixed at the start: with stage 5 selected and stage 3 wanted there are
	// two. If the selection is already at or below the stage, nothing is tapped.
	for (int extra = SelectedLevel::Record().CurSelectedStageNum() - stage; extra > 0; extra--) Tap("StageDown");
	Tap("LevelSelection/Continue");
	if (PanelManager::IsShowingPanel(PanelManager::common_WeaponSelection)) Tap("WeaponSelection/Continue");
	return WaitForPanel(level == LevelSetups::ZenModeLevelName ? PanelManager::common_ZenHUD
															   : PanelManager::common_GameHUD);
}

GameWorld& GameWorld::StartArtMode() { return Start(LevelSetups::ZenModeLevelName); }

GameWorld& GameWorld::ReturnToMenu() {
	// Goes back one step per attempt and looks again, since the way out depends on what is open.
	// The half second lets pages finish their change; the limit of 60 attempts ends a search that
	// gets nowhere.
	for (int attempt = 0; attempt < 60; attempt++) {
		FlyFor(0.5f);
		const bool isAtMenu =
			PanelManager::IsShowingPanel(PanelManager::common_MainMenu) && !GameManager::IsGameRunningOrStarting();
		// The menu page may be showing under an overlay, so an element on it must also be within
		// reach.
		if (isAtMenu && CanTap("Coins")) return *this;
		if (PanelManager::IsShowingPanel(PanelManager::common_Pause)) { // there Escape would resume
			Tap("Pause/Exit");
		} else if (CanTap("Overlay/Cancel")) {
			Tap("Overlay/Cancel");
		} else {
			InputFeed::KeyChange(Key::Escape, true);
			app_.Step(2);
			// The release is delivered by the steps at the start of the next attempt.
			InputFeed::KeyChange(Key::Escape, false);
		}
	}
	ADD_FAILURE() << "no way out of " << PanelManager::CurrentGroup()->panelName();
	return *this;
}
