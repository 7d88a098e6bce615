#pragma once

#include <cstdint>
#include <memory>
#include <string>

class AppWindow;
class Graphics;

struct AppSettings {
	std::string assets; // folder; empty: found by FindAssetFolder
	std::string data;   // folder for saves; empty: where the desktop keeps such data
	std::string scene;  // the first to load
	int width = 1920, height = 1080;
	uint32_t seed = 1;
	bool window = true, draw = true, sound = true;
	class MotionSource* motion = nullptr;
	double utc = 0; // seconds since 1970; 0 = the system clock
};

// The running program: owns the main loop and feeds in time and input. Only one may exist at a time.
class App {
public:
	explicit App(AppSettings settings); // throws StartupError
	~App();                             // calls End first

	void Run();                // in real time, until the player quits
	void Step(double seconds); // runs one frame of that length, unless paused
	void Pause(bool paused);
	void Quit(); // makes Run return
	void End();  // sends the game a last pause, in which it saves. May be called again
	bool IsEnding() const { return isEnding_; }

	static App& Running();
	static const AppSettings& Settings();
	// Installs the game's loop: `update` runs before all component updates, `pause` on every pause and resume.
	static void SetDriver(void (*update)(), void (*pause)(bool));

private:
	void StartUp();
	void OpenWindow();
	void ShutDown();

	AppSettings settings_;
	std::unique_ptr<AppWindow> window_; // both null when nothing is drawn
	std::unique_ptr<Graphics> graphics_;
	bool paused_ = false, quit_ = false, isEnding_ = false;
};
