/*
 * Runs the game frame by frame and adds up what each one costs: the game's own work, the CPU time
 * of all threads and the real time. The constructor draws one picture, so that the first measured
 * frame does not pay for setting up.
 */
#include "support/FrameMeter.h"

#include "engine/base/CpuStopwatch.h"
#include "engine/render/Graphics.h"
#include "support/Allocations.h"
#include "support/TestApp.h"

#include <algorithm>
#include <chrono>
#include <sys/resource.h>

AppSettings FrameMeter::Settings() {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	return settings;
}

FrameMeter::FrameMeter(TestApp& app) : app_(app) {
	Graphics::Running()->DrawCameras();
	Graphics::Running()->Finish();
}

size_t FrameMeter::RunFrame() {
	const auto wallStart = std::chrono::steady_clock::now();
	const std::clock_t cpuStart = std::clock();
	const size_t allocationsBefore = Allocations();
	double stepping = 0;
	{
		const CpuStopwatch watch(stepping);
		app_.Step();
	}
	const size_t allocations = Allocations() - allocationsBefore; // the driver has its own

	Graphics& graphics = *Graphics::Running();
	graphics.DrawCameras();
	graphics.Finish();

	// The stopwatch has ended with its block, so stepping is complete. Both parts are in seconds,
	// the sum in milliseconds.
	const double own = 1000 * (stepping + graphics.LastFrame().preparing);
	costs_.frames++;
	costs_.own += own;
	// Has to come before worstOwn is raised, or the comparison would never hold. Frames count from
	// 1: costs of 3, 5 and 4 ms give worstFrame 2.
	if (own > costs_.worstOwn) costs_.worstFrame = costs_.frames;
	costs_.worstOwn = std::max(costs_.worstOwn, own);
	// std::clock adds up the CPU time of all threads, so this can exceed the real time.
	costs_.allThreads += 1000.0 * double(std::clock() - cpuStart) / CLOCKS_PER_SEC;
	costs_.wallClock += std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - wallStart).count();
	return allocations;
}

double PeakResidentMegabytes() {
	rusage usage;
	getrusage(RUSAGE_SELF, &usage);
	// Linux reports ru_maxrss in kilobytes: 204800 becomes 200.
	return double(usage.ru_maxrss) / 1024;
}
