#pragma once

#include <cstdint>
#include <memory>
#include <string>

struct AppSettings {
	std::string assets; // folders; empty: where the program was built, and where the desktop keeps such data
	std::string data;
	std::string scene; // the first scene to load
	int width = 1920, height = 1080;
	uint32_t seed = 1;
	bool window = true, draw = true, sound = true;
	class MotionSource* motion = nullptr;
	double utc = 0; // seconds since 1970; 0 = the system clock
};

// The running program: owns the main loop and feeds in time and input. Only one may exist at a time.
class App {
public:
	explicit App(AppSettings settings);
	~App(); // sends a pause to the game first, so that it saves

	void Run();                // in real time, until the player quits
	void Step(double seconds); // runs one frame of that length, unless paused
	void Pause(bool paused);
	void Quit();

	static App& Running();
	static const AppSettings& Settings();
	// Installs the game's loop: `update` runs before all component updates, `pause` on every pause and resume.
	static void SetDriver(void (*update)(), void (*pause)(bool));

private:
	struct Impl;
	std::unique_ptr<Impl> impl_;
	AppSettings settings_;
	bool paused_ = false, quit_ = false;
};
