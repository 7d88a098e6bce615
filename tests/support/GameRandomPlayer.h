#pragma once

#include "engine/base/Math.h"

#include <map>
#include <random>

class GUI_Base;
class TestApp;

// Plays at random: any finger anywhere, any key, the window hidden now and then, and frames of any length. It fails
// the test if a hidden page keeps its canvas on.
class RandomPlayer {
public:
	RandomPlayer(TestApp& app, unsigned seed);

	void Act();        // one input event, then a few frames
	void ReleaseAll(); // fingers, keys and mouse buttons

private:
	int Pick(int count) { return int(random_() % unsigned(count)); }
	float Fraction() { return float(random_() % 4096) / 4095; }
	double FrameTime();
	Vec2 ScreenPoint(); // mostly on something that can be touched
	void Tap();
	void HideWindow();
	void Step(int frames, double seconds = 1 / 60.0);
	void CheckHiddenPages();

	TestApp& app_;
	std::mt19937 random_;
	std::map<const GUI_Base*, float> fadingSeconds_; // how long each page has been hidden with its canvas on
};
