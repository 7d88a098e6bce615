#pragma once

#include "engine/base/Log.h"
#include "engine/frame/App.h"
#include "support/TempFolder.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// An engine without the game: no window, drawing or sound, and time advances only by Step. Any error line that the test
// didn't announce with ExpectError fails it, and so does any GL error.
class TestApp {
public:
	explicit TestApp(AppSettings settings = Quiet());
	~TestApp();
	static AppSettings Quiet();

	void Step(int frames = 1, double seconds = 1 / 60.0);
	bool StepUntil(const std::function<bool()>& holds, double seconds = 20); // false on timeout
	void ExpectError(std::string part); // allows any number of error lines that contain `part`
	const std::vector<std::string>& Errors() const { return errors_; }

private:
	void OnLogLine(Log::Level level, const std::string& line);

	std::vector<std::string> expected_, errors_;
	Log::Listener former_;
	std::optional<TempFolder> data_; // unless the settings name one
	std::unique_ptr<App> app_;
};
