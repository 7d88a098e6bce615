#pragma once

class SceneObject;

// What the clock and the frame driver need from the layers above them. The game installs its functions before main
// (game/startup/InstallHooks.cpp).
struct GameHooks {
	bool (*isGameInitialized)();
	bool (*isGameRunningOrStarting)();
	bool (*isAdShowing)();
	void (*addInputModule)(SceneObject& eventSystem);
	void (*createSharedObjects)(); // those that every scene relies on

	static const GameHooks& Get() { return installed_; }

	struct Installer {
		explicit Installer(const GameHooks& hooks) { installed_ = hooks; }
	};

private:
	static GameHooks installed_;
};

inline GameHooks GameHooks::installed_{};
