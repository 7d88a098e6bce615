#include "game/rims/LerperBaker.h"
#include "game/tunnel/Chain.h"

#include <gtest/gtest.h>

using enum Lerper::LerperEvent;

struct Diary {
	std::vector<std::pair<Lerper::LerperEvent, int>> heard;
	Lerper* forget = nullptr; // stops listening to it at the first event

	void Hear(Lerper&, Lerper::LerperEvent event, WorldBit& bit) {
		heard.push_back({event, bit.bitGenerationIndex});
		if (forget) forget->listeners.Remove<&Diary::Hear>(this);
	}
};

TEST(LerperTest, TellsOfBitsAndSeriesInTheirOrder) {
	Chain chain;
	const auto menu = Chain::Mode(), level = Chain::Mode();
	for (const auto& mode : {menu, menu, level}) chain.AddStraight(20, mode);
	Lerper& lerper = *Lerper::NewTempLerper(Lerper::LerperType::Player);
	Diary diary;
	lerper.listeners.Add<&Diary::Hear>(&diary);

	lerper.StepAndCreateMore(0); // nothing moves, but it has just come into the first bit
	EXPECT_EQ(diary.heard, (decltype(diary.heard){{Series_Started, 0}, {Bit_Started, 0}}));
	diary.heard.clear();
	lerper.StepAndCreateMore(21);
	EXPECT_EQ(diary.heard, (decltype(diary.heard){{Bit_Ended, 0}, {Bit_Started, 1}}));
	diary.heard.clear();
	lerper.StepAndCreateMore(21);
	EXPECT_EQ(diary.heard,
			  (decltype(diary.heard){{Bit_Ended, 1}, {Series_Ended, 1}, {Series_Started, 2}, {Bit_Started, 2}}));

	diary.heard.clear();
	diary.forget = &lerper;
	lerper.StepAndCreateMore(-21);
	EXPECT_EQ(diary.heard.size(), 1u);
}

TEST(LerperTest, StopsWhereItIsTold) {
	Chain chain;
	chain.AddStraight(20);
	Lerper& lerper = *Lerper::NewTempLerper(Lerper::LerperType::None);
	lerper.StepAndCreateMore(8);
	EXPECT_NEAR(lerper.bitLerp, 0.4f, 1e-5f);
	lerper.StepAndStopAtOverShoot(6, 0.5f); // only a third of the way is left
	EXPECT_EQ(lerper.bitLerp, 0.5f);
	EXPECT_NEAR(lerper.gameMeter_Norm, 10, 1e-4f);

	bool destroyed = true;
	lerper.StepInGameArea(-4, destroyed);
	EXPECT_FALSE(destroyed);
	EXPECT_NEAR(lerper.MeterInBit(), 6, 1e-4f);
	EXPECT_NEAR(Length(lerper.LastPosOffset()), 4, 1e-4f);
	EXPECT_EQ(Length(lerper.LastPosOffset()), 0);
	lerper.StepInGameArea(30, destroyed);
	EXPECT_TRUE(destroyed);
	EXPECT_EQ(lerper.bitLerp, 1);
	EXPECT_NEAR(lerper.gameMeter_Norm, 20, 1e-4f);
	EXPECT_EQ(chain.world().Bits().size(), 1u);

	lerper.StepAndCreateMore(-50);
	EXPECT_EQ(lerper.bitLerp, 0);
	EXPECT_NEAR(lerper.gameMeter_Norm, 0, 1e-4f);
}

TEST(LerperTest, TakesDriftBackInSixtySteps) {
	Chain chain;
	chain.AddStraight(20);
	Lerper& lerper = *Lerper::NewTempLerper(Lerper::LerperType::None);
	lerper.FixDriftingSize(3);
	for (int i = 0; i < 60; i++) lerper.FixDriftingOffset();
	EXPECT_NEAR(lerper.gameMeter_Norm, -3, 1e-4f);
	lerper.FixDriftingOffset();
	EXPECT_NEAR(lerper.gameMeter_Norm, -3, 1e-4f);
}

TEST(LerperTest, RecordsItsWayUpToTheVeryEnd) {
	Chain chain;
	chain.AddStraight(50);
	Lerper& lerper = *Lerper::NewTempLerper(Lerper::LerperType::None);
	LerperBaker::StoredData way;
	for (const float meters : {24.5f, 24.5f}) {
		lerper.StepAndCreateMore(meters);
		way.StoreSample(lerper);
	}
	way.renormalize();
	EXPECT_NEAR(way.preEvaluatedPoints[0].gameMeter, 25, 1e-3f);
	EXPECT_NEAR(way.preEvaluatedPoints[0].bitLerp, 0.5f, 1e-4f);
	EXPECT_EQ(way.CurrentSample().gameMeter, 50);
}

TEST(LerperTest, OutlivesTheBitItStandsIn) {
	Chain chain;
	WorldBit& bit = chain.AddStraight(20);
	Lerper& lerper = *Lerper::NewTempLerper(Lerper::LerperType::None);
	lerper.StepAndCreateMore(5);
	bit.Recycle();
	EXPECT_FALSE(lerper.currentBit->IsValid());
	bool destroyed = false;
	lerper.StepInGameArea(5, destroyed);
	EXPECT_TRUE(destroyed);
	EXPECT_NEAR(lerper.Pos().z, 5, 1e-4f);
}
