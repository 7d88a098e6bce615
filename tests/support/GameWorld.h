#pragma once

#include "support/TestApp.h"

#include <string_view>

// The whole game, started as a player starts it, over the menu that flies. It is booted once for all tests of a binary;
// each test finds it at the main menu, with a new player. Time moves only by FlyFor and what waits.
class GameWorld {
public:
	GameWorld();
	explicit GameWorld(TestApp& app); // started in an engine of its own, for pictures

	GameWorld& FlyFor(float seconds);
	// Presses and releases a finger in the middle of the button, or whatever it is, with that name.
	GameWorld& Tap(std::string_view name);
	GameWorld& WaitForPanel(std::string_view panel, float seconds = 20); // fails the test when it doesn't come
	TestApp& Engine() { return app_; }

private:
	TestApp& app_;
};
