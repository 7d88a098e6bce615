#pragma once

#include "engine/base/Math.h"

#include <random>

class TestApp;

// Plays at random: any finger anywhere, any key, the window hidden now and then, and frames of any length.
class RandomPlayer {
public:
	RandomPlayer(TestApp& app, unsigned seed) : app_(app), random_(seed) {}

	void Act();        // one input event, then a few frames
	void ReleaseAll(); // fingers, keys and mouse buttons

private:
	int Pick(int count) { return int(random_() % unsigned(count)); }
	float Fraction() { return float(random_() % 4096) / 4095; }
	double FrameTime();
	Vec2 ScreenPoint(); // mostly on something that can be touched
	void Tap();
	void HideWindow();

	TestApp& app_;
	std::mt19937 random_;
};
