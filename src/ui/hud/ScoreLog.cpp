#include "ui/hud/ScoreLog.h"

#include "core/containers/Strings.h"

#include <algorithm>
#include <ranges>
#include <span>

static constexpr int LINE_CHAR_COUNT = 40; // initial capacity; longer lines are not cut
static constexpr float lineShowTime = 1, lineSingleShowTime = 2;

void ScoreLog::Warmup() {
	for (std::string& line : lines_) line.reserve(LINE_CHAR_COUNT);
}

std::string& ScoreLog::pushLogForward() {
	std::rotate(lines_.begin(), lines_.end() - 1, lines_.end());
	lines_[0].clear();
	// What a single line has stayed beyond its second must not count against the next one.
	lineTimer = lines_[1].empty() ? 0 : std::min(lineTimer, lineShowTime);
	return lines_[0];
}

void ScoreLog::Add(std::string_view text) { pushLogForward() += text; }

void ScoreLog::Add(std::string_view text, int number) {
	std::string& line = pushLogForward();
	line += text;
	line += ' ';
	if (number != 0) AppendNumber(line, number);
}

void ScoreLog::clearAllLogs() {
	lineTimer = 0;
	for (std::string& line : lines_) line.clear();
}

bool ScoreLog::Tick(float seconds) {
	lineTimer += seconds;
	const float limit = lines_[1].empty() ? lineSingleShowTime : lineShowTime;
	if (lineTimer < limit) return false;
	lineTimer -= limit;
	for (std::string& line : std::views::reverse(lines_)) {
		if (line.empty()) continue;
		line.clear();
		return true;
	}
	return false;
}

void ScoreLog::AppendOlder(std::string& to) const {
	for (const std::string& line : std::span(lines_).subspan(1)) {
		if (line.empty()) return;
		to += line;
		to += '\n';
	}
}
