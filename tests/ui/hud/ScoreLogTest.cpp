#include "ui/hud/ScoreLog.h"

#include <gtest/gtest.h>

static std::string Lines(const ScoreLog& log) {
	std::string lines = log.Newest() + "|";
	log.AppendOlder(lines);
	return lines;
}

TEST(ScoreLogTest, KeepsTheTenNewestLines) {
	ScoreLog log;
	log.Add("Shot Kill", 1200);
	log.Add("Score", 0);
	log.Add("Shield +1");
	EXPECT_EQ(Lines(log), "Shield +1|Score \nShot Kill 1200\n");
	for (int i = 1; i <= 11; i++) log.Add(std::to_string(i));
	EXPECT_EQ(Lines(log), "11|10\n9\n8\n7\n6\n5\n4\n3\n2\n");
}

TEST(ScoreLogTest, OldLinesExpireAfterOneSecondAndTheLastAfterTwo) {
	ScoreLog log;
	log.Tick(1.9f); // idle time doesn't count against the first line
	log.Add("old");
	log.Add("new");
	EXPECT_FALSE(log.Tick(0.75f));
	EXPECT_TRUE(log.Tick(0.75f));
	EXPECT_EQ(Lines(log), "new|");
	EXPECT_FALSE(log.Tick(1.25f));
	EXPECT_TRUE(log.Tick(0.25f)) << "the half second left over from the first line counts";
	EXPECT_EQ(Lines(log), "|");
}

TEST(ScoreLogTest, EveryLineStaysForASecondAtLeast) {
	ScoreLog log;
	log.Add("first");
	log.Tick(1.9f);
	log.Add("second");
	log.Tick(0.05f);
	EXPECT_EQ(Lines(log), "second|");
	log.Add("third");
	log.Tick(0.85f);
	EXPECT_EQ(Lines(log), "third|second\n");
	log.Tick(0.2f);
	EXPECT_EQ(Lines(log), "third|");
}
