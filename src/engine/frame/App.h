#pragma once

#include <cstdint>
#include <memory>
#include <string>

struct AppSettings {
	std::string assets; // folders; empty: where the program was built, and where the desktop keeps such data
	std::string data;
	std::string scene; // the first one
	int width = 1920, height = 1080;
	uint32_t seed = 1;
	bool window = true, draw = true, sound = true;
	class MotionSource* motion = nullptr;
	double utc = 0; // seconds since 1970; 0: the machine's clock
};

// The running program: owns the loop and hands in whatever comes from outside. One at a time.
class App {
public:
	explicit App(AppSettings settings);
	~App(); // the game hears of a pause first, then everything goes

	void Run();                // in real time, until the player quits
	void Step(double seconds); // one frame of that length; none while paused
	void Pause(bool paused);
	void Quit();

	static App& Running();
	static const AppSettings& Settings();
	// The game's own loop: `update` runs before all other updates, `pause` hears each change.
	static void SetDriver(void (*update)(), void (*pause)(bool));

private:
	struct Parts;
	std::unique_ptr<Parts> parts_;
	AppSettings settings_;
	bool paused_ = false, quit_ = false;
};
