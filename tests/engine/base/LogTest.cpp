#include "engine/base/Log.h"

#include <gtest/gtest.h>

TEST(LogTest, AListenerMayReplaceItself) {
	std::string heard;
	Log::Listener former;
	former = Log::Listen([&, mark = std::string(100, '!')](Log::Level, const std::string& line) {
		Log::Listen(former);
		heard = line + mark;
	});
	Log::Info("once");
	EXPECT_EQ(heard, "once" + std::string(100, '!'));
}
