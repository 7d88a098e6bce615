#pragma once

#include <array>
#include <string>
#include <string_view>

// The HUD's list of recent events, newest first. Old lines expire one per second; the last one stays for two. The
// line buffers are reused, so logging doesn't allocate.
class ScoreLog {
public:
	static constexpr int LOG_LINE_MAX_COUNT = 10;

	void Warmup(); // reserves the line buffers
	void Add(std::string_view text);
	void Add(std::string_view text, int number); // a number of 0 is left out
	void clearAllLogs();
	bool Tick(float seconds); // true when a line expired

	const std::string& Newest() const { return lines_.front(); }
	void AppendOlder(std::string& to) const; // each followed by a line break

private:
	std::string& pushLogForward(); // returns the empty newest line

	std::array<std::string, LOG_LINE_MAX_COUNT> lines_;
	float lineTimer = 0;
};
