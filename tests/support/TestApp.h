#pragma once

#include "engine/base/Log.h"
#include "engine/frame/App.h"

#include <functional>
#include <string>
#include <vector>

// An engine without a game: no window, nothing drawn or heard, and time moves only by steps. An error line that the
// test didn't announce fails it.
class TestApp {
public:
	explicit TestApp(AppSettings settings = Quiet());
	~TestApp();
	static AppSettings Quiet();

	void Step(int frames = 1, double seconds = 1 / 60.0);
	bool StepUntil(const std::function<bool()>& holds, double seconds = 20); // false when it never did
	void ExpectError(std::string part); // may come any number of times, also from now on
	const std::vector<std::string>& Errors() const { return errors_; }

private:
	void Hear(Log::Level level, const std::string& line);

	std::vector<std::string> expected_, errors_;
	Log::Listener former_;
	std::string data_; // a folder of its own, unless one was given
	std::unique_ptr<App> app_;
};
