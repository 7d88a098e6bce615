#include "game/startup/LogoController.h"

#include "engine/audio/Audio.h"
#include "engine/canvas/Image.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "game/startup/Loaders.h"
#include "game/startup/VireZazivuzi.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"
#include "support/GameDataFolder.h"
#include "support/TestApp.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

#include <algorithm>

using LoadMode = LogoController::WarmupLevelSettings::LoadMode;

namespace {
class LogoControllerTest : public testing::Test {
protected:
	LogoController& StartIntro() {
		GameLoader::Thin_LoadNewGame("pellucor");
		app.Step();
		intro = Scenes::FindFirst<LogoController>();
		return *intro;
	}
	int FramesUntilPlace(int place) {
		int frames = 0;
		for (; intro->CursorPlace() < place && frames < 1000; frames++) app.Step();
		return frames;
	}
	const Image& ImageNamed(std::string_view name) const {
		const std::vector<Image*> images = intro->Owner().AllBelow<Image>();
		return **std::ranges::find(images, name, [](const Image* image) { return image->Owner().name; });
	}
	// The warm-up steps are instantiated below the intro.
	long Instances(std::string_view name) const {
		return std::ranges::count(intro->Owner().Children(), name, [](const auto& child) { return child->name; });
	}

	TestApp app;
	Ref<LogoController> intro;
};

bool IsMenuShown() { return PanelManager::IsShowingPanel(PanelManager::common_MainMenu); }

double MeanGray(const Pixels& frame) {
	double sum = 0;
	for (const Color32 c : frame.colors) sum += (c.r + c.g + c.b) / 3.0;
	return sum / double(frame.colors.size());
}
} // namespace

TEST_F(LogoControllerTest, TheFirstLetterComesWithTheFirstClickAndTheLastFillsTheLogo) {
	Audio::Open(Audio::Output::Memory);
	const auto isSilent = [] { return std::ranges::all_of(Audio::Recording(), [](float v) { return v == 0; }); };
	StartIntro();
	for (; intro->CursorPlace() == 0; app.Step()) {
		ASSERT_TRUE(isSilent());
		ASSERT_EQ(ImageNamed("Letters").color.a, 0);
	}
	EXPECT_FALSE(isSilent());
	EXPECT_EQ(ImageNamed("Letters").color.a, 1);
	EXPECT_NEAR(ImageNamed("Letters").fillAmount, 1 / 9.0f, 0.02f);
	EXPECT_EQ(ImageNamed("Cursor").color.a, 1);
	FramesUntilPlace(9);
	EXPECT_EQ(ImageNamed("Letters").fillAmount, 1);
	EXPECT_EQ(ImageNamed("Underline").fillAmount, 1);
}

TEST_F(LogoControllerTest, GatesHoldTheCursorForAtMostAHundredFramesEach) {
	StartIntro().warmupLevelSettings = {{"Prefabs/Warmup/Sensors", LoadMode::AsyncForcedDontWait},
										{"Prefabs/Warmup/Sensors", LoadMode::AsyncDontWait},
										{"Nowhere/Missing", LoadMode::Wait},
										{"Prefabs/Warmup/Sensors", LoadMode::Wait}}; // the last counts as AsyncWait
	intro->cacheAtCharPos = {1, 2, 3, 4};
	FramesUntilPlace(1);
	EXPECT_EQ(FramesUntilPlace(2), 4);
	EXPECT_EQ(FramesUntilPlace(3), 104);
	EXPECT_EQ(FramesUntilPlace(4), 4);
	EXPECT_EQ(FramesUntilPlace(5), 204);
	EXPECT_EQ(Instances("Warmer_Sensors"), 3);
}

TEST_F(LogoControllerTest, ASynchronousLoadIsTheLastOfItsCursorStep) {
	const std::string step = "Prefabs/Warmup/Sprites";
	StartIntro().warmupLevelSettings = {
		{step, LoadMode::Wait}, {step, LoadMode::AsyncWait}, {step, LoadMode::AsyncWait}, {step, LoadMode::AsyncWait}};
	intro->cacheAtCharPos = {1, 1, 1, 99};
	FramesUntilPlace(1);
	EXPECT_EQ(Instances("Warmer_Sprites"), 1);
	app.Step(2);
	EXPECT_EQ(Instances("Warmer_Sprites"), 1);
	FramesUntilPlace(2);
	app.Step();
	EXPECT_EQ(Instances("Warmer_Sprites"), 3);
	FramesUntilPlace(10);
	EXPECT_EQ(Instances("Warmer_Sprites"), 3) << "a position past the last character is never reached";
}

TEST_F(LogoControllerTest, ATapSkipsOnlyWhenAllowedAndOnceTheSettingsAreLoaded) {
	const auto tap = [&] {
		InputFeed::FingerDown(0, {300, 300});
		InputFeed::FingerUp(0);
		app.Step(2);
		return Scenes::IsLoaded("VireZazivuzi");
	};
	StartIntro();
	app.Step(5);
	LogoController::allowUserCompanyLogoSkipClick() = true;
	EXPECT_FALSE(tap());
	FramesUntilPlace(2);
	LogoController::allowUserCompanyLogoSkipClick() = false;
	EXPECT_FALSE(tap());
	LogoController::allowUserCompanyLogoSkipClick() = true;
	EXPECT_TRUE(tap());
	EXPECT_EQ(Instances("Warmer_Pellucor_Final"), 1) << "the remaining steps are loaded at once";
	EXPECT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("Main_Panels"); }));
	intro->OnSkip();
	EXPECT_FALSE(Scenes::IsAnyRequested()) << "a second skip";
	EXPECT_TRUE(app.StepUntil(&IsMenuShown));
}

TEST_F(LogoControllerTest, WithoutAnIntroBothFadesHaveFinishedAtOnce) {
	LogoController::DoFadeOutNow();
	VireZazivuzi::DoAnimateOutNow();
	EXPECT_TRUE(LogoController::HasFinished());
	EXPECT_TRUE(VireZazivuzi::HasFinished());
}

TEST(IntroTest, EveryLoadModeReachesTheMenuAndLeavesOnlyTheGamesScenes) {
	using enum GameRuntimeSetup::FirstGameLoadLevelMode;
	for (const auto mode : {Load, LoadAdditive, LoadAsync, LoadAsyncAdditive}) {
		SCOPED_TRACE(int(mode));
		TestApp app;
		Scenes::Load("First", false);
		ASSERT_TRUE(app.StepUntil(&GameRuntimeSetup::IsGameInitialized));
		GameRuntimeSetup::Get().firstLevelLoadMode = mode;
		ASSERT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("Game_Settings_Init"); }));
		EXPECT_EQ(Scenes::IsLoaded("CompanyLogo"), mode == LoadAdditive || mode == LoadAsyncAdditive);
		EXPECT_TRUE(app.StepUntil(&IsMenuShown));
		app.Step(180);
		EXPECT_EQ(Scenes::Count(), 2) << "the settings and the main panels, once each";
	}
}

TEST(IntroTest, TypesSilentlyOnceThePlayerHasTurnedTheEffectsOff) {
	const GameDataFolder folder;
	GameRuntimeSetup::Get().isInitialized = false;
	for (const bool isSilent : {false, true}) {
		AppSettings settings = TestApp::Quiet();
		settings.data = folder.path;
		settings.scene = "First";
		TestApp app(settings);
		Audio::Open(Audio::Output::Memory);
		ASSERT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("VireZazivuzi"); }));
		EXPECT_EQ(std::ranges::all_of(Audio::Recording(), [](float v) { return v == 0; }), isSilent);
		ConfigPersistent::Saved().SetSfxVolume(0);
		ConfigPersistent::SaveNOW();
	}
}

// The typing and its gates count frames, so a slow machine takes longer.
TEST(IntroTest, TheMenuIsClickableWithinSixSecondsEvenAtTwentyFramesASecond) {
	for (const int rate : {20, 60}) {
		TestApp app;
		Scenes::Load("First", false);
		int frames = 0;
		for (; !(IsMenuShown() && PanelManager::CanSwitchPanel()) && frames < 1000; frames++) app.Step(1, 1.0 / rate);
		EXPECT_LE(frames, 6 * rate) << rate;
	}
}

TEST(IntroTest, NoFrameIsBlackOrWhiteAndNoneJumps) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.scene = "First";
	TestApp app(settings);
	Graphics::Running()->SetResolution({320, 180});
	double previous = 0;
	for (int frame = 0; frame < 240; frame++) {
		app.Step();
		const double gray = MeanGray(Graphics::Running()->Read());
		ASSERT_GT(gray, 10) << frame;
		ASSERT_LT(gray, 100) << frame;
		ASSERT_NEAR(gray, frame == 0 ? gray : previous, 6) << frame;
		previous = gray;
	}
	EXPECT_TRUE(IsMenuShown());
}
