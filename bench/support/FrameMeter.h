#pragma once

#include <cstddef>

class TestApp;
struct AppSettings;

// Totals over the measured frames. Times are in milliseconds.
struct FrameCosts {
	int frames = 0, worstFrame = 0;
	double own = 0, worstOwn = 0; // CPU time of the game, its geometry and the uploads
	double allThreads = 0;        // CPU time with the driver and its rasterizer threads
	double wallClock = 0;

	double MeanOwn() const { return own / frames; }
	double FramesPerSecond() const { return 1000 * frames / wallClock; }
};

// Runs whole frames off screen, at 1920 x 1080, and separates the game's own work from the driver's.
class FrameMeter {
public:
	static AppSettings Settings(); // for the app that is measured

	// Draws one frame that is not measured, so that what is in view has been uploaded.
	explicit FrameMeter(TestApp& app);

	size_t RunFrame(); // steps and draws; returns the step's heap allocations
	const FrameCosts& Costs() const { return costs_; }

private:
	TestApp& app_;
	FrameCosts costs_;
};

double PeakResidentMegabytes(); // of the whole process, with the driver
