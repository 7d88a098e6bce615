// A new player's way through the game with one input device alone, from SDL's events on.
#include "core/runtime/Tick.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Screen.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "persistence/PlayerManager.h"
#include "support/GameWorld.h"
#include "support/VirtualPad.h"
#include "ui/pages/GUI_Overlay.h"
#include "ui/pages/SelectedLevel.h"
#include "ui/screens/PanelManager.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {
// What a player does with a device. Each action steps the frames that it takes.
class Controls {
public:
	explicit Controls(TestApp& app) : app_(app) { Platform::PumpEvents(); }
	virtual ~Controls() = default;

	virtual void PointAt(Vec2 point) = 0;
	virtual void Click() = 0;
	virtual void Escape() = 0;
	virtual void PushRightAndUp() = 0; // briefly
	virtual void FireLeft() = 0;

protected:
	void Step(int frames) {
		Platform::PumpEvents();
		app_.Step(frames);
	}
	template<class SetDown> void PressAndRelease(SetDown setDown) {
		for (const bool down : {true, false}) {
			setDown(down);
			Step(3);
		}
	}

private:
	TestApp& app_;
};

// With the Escape key, since a captured mouse can't reach the pause button.
class Mouse : public Controls {
public:
	using Controls::Controls;

	void PointAt(Vec2 point) override { MoveBy(point - Input::MousePosition()); }
	void Click() override {
		PressAndRelease([](bool down) {
			Send({.button = {.type = down ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT}});
		});
	}
	void Escape() override {
		PressAndRelease([](bool down) {
			Send({.key = {.type = down ? SDL_KEYDOWN : SDL_KEYUP, .keysym = {.scancode = SDL_SCANCODE_ESCAPE}}});
		});
	}
	void PushRightAndUp() override { MoveBy({300, 200}); }
	void FireLeft() override { Click(); }

private:
	static void Send(SDL_Event event) { SDL_PushEvent(&event); }

	void MoveBy(Vec2 delta) {
		const Vec2 point = Input::MousePosition() + delta;
		Send({.motion = {.type = SDL_MOUSEMOTION,
						 .x = ToInt(point.x),
						 .y = Screen::Height() - ToInt(point.y),
						 .xrel = ToInt(delta.x),
						 .yrel = -ToInt(delta.y)}});
		Step(1);
	}
};

class Pad : public Controls {
public:
	explicit Pad(TestApp& app) : Controls(app) { Step(1); }

	// Eases off near the point, as a thumb does.
	void PointAt(Vec2 point) override {
		constexpr float CLOSE_ENOUGH = 12, FULL_DEFLECTION = 150; // pixels
		for (int frame = 0; frame < 300 && Distance(Input::MousePosition(), point) > CLOSE_ENOUGH; frame++) {
			const Vec2 offset = point - Input::MousePosition();
			pad_.Stick(offset / Length(offset) * Lerp(0.4f, 1, Length(offset) / FULL_DEFLECTION));
			Step(1);
		}
		pad_.Stick({});
		Step(1);
	}
	void Click() override { Press(Key::PadA); }
	void Escape() override { Press(Key::PadStart); }
	void PushRightAndUp() override {
		pad_.Stick({0.9f, 0.8f});
		Step(10);
		pad_.Stick({});
		Step(1);
	}
	void FireLeft() override { Press(Key::PadLeftTrigger); }

private:
	void Press(Key button) {
		PressAndRelease([&](bool down) { pad_.Button(button, down); });
	}

	VirtualPad pad_;
};

template<class Device> class JourneyTest : public testing::Test {
protected:
	void Press(std::string_view element) {
		const std::optional<Vec2> point = world.AwaitTouchPoint(element);
		if (!point) return;
		controls.PointAt(*point);
		controls.Click();
	}

	TestApp app; // with an empty data folder
	GameWorld world{app};
	Device controls{app};
	PlayerBase& player = *PlayerManager::Default();
};
} // namespace

using Devices = testing::Types<Mouse, Pad>;
TYPED_TEST_SUITE(JourneyTest, Devices);

TYPED_TEST(JourneyTest, FromTheFirstCoinToTheFirstReward) {
	GameWorld& world = this->world;
	Controls& controls = this->controls;
	const PlayerBase& player = this->player;

	this->Press("Coins");
	this->Press("MainMenu/Start");
	world.WaitForPanel("gamehud").WaitForPanel("score", 60);
	ASSERT_EQ(SelectedLevel::Name(), LevelSetups::TutorialLevelName);
	const int reward = GameManager::SummedScores().CalcFinalReward();
	ASSERT_EQ(player.Credits(), 1 + reward) << "the first tutorial is free";

	this->Press("Score/Menu");
	world.WaitForPanel("mainmenu");
	this->Press("Coins");
	this->Press("MainMenu/Start");
	this->Press("NextLevel");
	ASSERT_EQ(SelectedLevel::Name(), LevelSetups::ThrillerLevelName);
	this->Press("LevelSelection/Continue");
	this->Press("LeftHand/Upgrade");
	ASSERT_EQ(GameManager::Progress().GetLastUsedWeaponPower("pulser"), 1);
	ASSERT_EQ(player.Credits(), reward) << "one coin for START, one for the pulser";

	this->Press("WeaponSelection/Continue");
	world.WaitForPanel("gamehud").FlyFor(1);
	controls.PushRightAndUp();
	world.FlyFor(1);
	const Vec2 offCenter = Player::PlayerUV();
	EXPECT_GT(offCenter.x, 1);
	EXPECT_GT(offCenter.y, 1);

	controls.Escape();
	world.WaitForPanel("pause");
	controls.PushRightAndUp(); // moves only the pointer
	this->Press("Pause/Continue");
	world.FlyFor(1);
	ASSERT_TRUE(Tick::IsGameRunning());
	EXPECT_LT(Distance(Player::PlayerUV(), offCenter), 0.05f);

	EXPECT_EQ(GameManager::Progress().GetWeaponShootCount("pulser"), 0) << "no click on a page is a shot";
	controls.FireLeft();
	world.FlyFor(2);
	EXPECT_EQ(GameManager::Progress().GetWeaponShootCount("pulser"), 1);

	controls.Escape();
	this->Press("Pause/EndRun");
	world.WaitForPanel("score");
	EXPECT_GT(player.Credits(), reward);
	EXPECT_EQ(player.Credits(), reward + GameManager::SummedScores().CalcFinalReward());
	EXPECT_GT(SelectedLevel::Record().HiScore(), 0);
}

TYPED_TEST(JourneyTest, WithoutCreditsAndWithTheWristCounterSpentStartIsOneCoinAway) {
	GameManager::Progress().SetTutorialPlayed(true); // so START costs its credit
	this->player.SetUntilWristRest(0);
	for (int visit = 0; visit < 2; visit++) {
		this->world.WaitForPanel("mainmenu").FlyFor(3);
		ASSERT_EQ(this->player.Credits(), 0);
		EXPECT_FALSE(this->world.CanTap("MainMenu/Start"));

		this->Press("Coins");
		EXPECT_FALSE(GUI_Overlay::IsAnyPopupOpen());
		this->Press("MainMenu/Start");
		this->world.WaitForPanel(PanelManager::common_LevelSelection).FlyFor(1);
		this->controls.Escape();
	}
}
