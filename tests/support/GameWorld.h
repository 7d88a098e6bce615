#pragma once

#include "engine/base/Math.h"
#include "support/TestApp.h"

#include <optional>
#include <string_view>

class RectTransform;

// The whole game, booted as a player starts it. All tests of a binary share one boot; each finds it at the main menu,
// with a new player. Time advances only inside FlyFor and the calls that wait.
class GameWorld {
public:
	GameWorld();
	explicit GameWorld(TestApp& app); // boots in the given engine instead of the shared one

	GameWorld& FlyFor(float seconds);

	// Elements of pages are named as in their files. A path picks among equal names: "LeftHand/Upgrade".
	// Waits until such an element can be touched, then presses and releases it at that fraction of its rectangle.
	GameWorld& Tap(std::string_view path, Vec2 fraction = {0.5f, 0.5f});
	std::optional<Vec2> AwaitTouchPoint(std::string_view path, Vec2 fraction = {0.5f, 0.5f}); // Tap without the press
	bool CanTap(std::string_view path) const;                                                 // right now
	RectTransform& Element(std::string_view path) const;
	std::string TextOf(std::string_view path) const; // of the first label at or below it

	// From the main menu, by the buttons that a player presses, with a coin from the slot.
	GameWorld& OpenLevel(std::string_view level);            // the level page, showing that level
	GameWorld& Start(std::string_view level, int stage = 0); // unlocks the stage; returns when the HUD is shown
	GameWorld& StartArtMode();
	GameWorld& ReturnToMenu(); // from anywhere, by Escape and buttons; fails the test when there is no way out

	GameWorld& WaitForPanel(std::string_view panel, float seconds = 20); // fails the test on timeout
	TestApp& Engine() { return app_; }

private:
	TestApp& app_;
};
