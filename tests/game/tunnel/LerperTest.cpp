#include "game/rims/LerperBaker.h"
#include "game/tunnel/Chain.h"

#include <gtest/gtest.h>

using enum Lerper::LerperEvent;

namespace {
struct EventLog {
	std::vector<std::pair<Lerper::LerperEvent, int>> events;
	Lerper* unsubscribeFrom = nullptr; // at the first event

	void OnEvent(Lerper&, Lerper::LerperEvent event, WorldBit& bit) {
		events.push_back({event, bit.bitGenerationIndex});
		if (unsubscribeFrom) unsubscribeFrom->listeners.Remove<&EventLog::OnEvent>(this);
	}
};
} // namespace

TEST(LerperTest, RaisesBitAndSeriesEventsInOrder) {
	Chain chain;
	const auto menu = Chain::Mode(), level = Chain::Mode();
	for (const auto& mode : {menu, menu, level}) chain.AddStraight(20, mode);
	const TempLerper lerper(Lerper::LerperType::Player);
	EventLog log;
	lerper->listeners.Add<&EventLog::OnEvent>(&log);

	lerper->StepAndCreateMore(0); // no movement, but the first bit is newly entered
	EXPECT_EQ(log.events, (decltype(log.events){{Series_Started, 0}, {Bit_Started, 0}}));
	log.events.clear();
	lerper->StepAndCreateMore(21);
	EXPECT_EQ(log.events, (decltype(log.events){{Bit_Ended, 0}, {Bit_Started, 1}}));
	log.events.clear();
	lerper->StepAndCreateMore(21);
	EXPECT_EQ(log.events,
			  (decltype(log.events){{Bit_Ended, 1}, {Series_Ended, 1}, {Series_Started, 2}, {Bit_Started, 2}}));

	log.events.clear();
	log.unsubscribeFrom = &*lerper;
	lerper->StepAndCreateMore(-21);
	EXPECT_EQ(log.events.size(), 1u);
}

TEST(LerperTest, HonorsItsStopMode) {
	Chain chain;
	chain.AddStraight(20);
	const TempLerper lerper(Lerper::LerperType::None);
	lerper->StepAndCreateMore(8);
	EXPECT_NEAR(lerper->bitLerp, 0.4f, 1e-5f);
	lerper->StepAndStopAtOverShoot(6, 0.5f); // only 2 of the 6 meters fit
	EXPECT_EQ(lerper->bitLerp, 0.5f);
	EXPECT_NEAR(lerper->gameMeter_Norm, 10, 1e-4f);

	bool destroyed = true;
	lerper->StepInGameArea(-4, destroyed);
	EXPECT_FALSE(destroyed);
	EXPECT_NEAR(lerper->MeterInBit(), 6, 1e-4f);
	EXPECT_NEAR(Length(lerper->LastPosOffset()), 4, 1e-4f);
	EXPECT_EQ(Length(lerper->LastPosOffset()), 0);
	lerper->StepInGameArea(30, destroyed);
	EXPECT_TRUE(destroyed);
	EXPECT_EQ(lerper->bitLerp, 1);
	EXPECT_NEAR(lerper->gameMeter_Norm, 20, 1e-4f);
	EXPECT_EQ(chain.world().Bits().size(), 1u);

	lerper->StepAndCreateMore(-50);
	EXPECT_EQ(lerper->bitLerp, 0);
	EXPECT_NEAR(lerper->gameMeter_Norm, 0, 1e-4f);
}

TEST(LerperTest, CorrectsDriftOverSixtySteps) {
	Chain chain;
	chain.AddStraight(20);
	const TempLerper lerper(Lerper::LerperType::None);
	lerper->FixDriftingSize(3);
	for (int i = 0; i < 60; i++) lerper->FixDriftingOffset();
	EXPECT_NEAR(lerper->gameMeter_Norm, -3, 1e-4f);
	lerper->FixDriftingOffset();
	EXPECT_NEAR(lerper->gameMeter_Norm, -3, 1e-4f);
}

TEST(LerperTest, BakedSamplesEndExactlyOnTheBit) {
	Chain chain;
	chain.AddStraight(50);
	const TempLerper lerper(Lerper::LerperType::None);
	LerperBaker::StoredData samples;
	for (const float meters : {24.5f, 24.5f}) {
		lerper->StepAndCreateMore(meters);
		samples.StoreSample(*lerper);
	}
	samples.renormalize();
	EXPECT_NEAR(samples.preEvaluatedPoints[0].gameMeter, 25, 1e-3f);
	EXPECT_NEAR(samples.preEvaluatedPoints[0].bitLerp, 0.5f, 1e-4f);
	EXPECT_EQ(samples.CurrentSample().gameMeter, 50);
}

TEST(LerperTest, SurvivesItsBitBeingDropped) {
	Chain chain;
	WorldBit& bit = chain.AddStraight(20);
	const TempLerper lerper(Lerper::LerperType::None);
	lerper->StepAndCreateMore(5);
	bit.Recycle();
	EXPECT_FALSE(lerper->currentBit->IsValid());
	bool destroyed = false;
	lerper->StepInGameArea(5, destroyed);
	EXPECT_TRUE(destroyed);
	EXPECT_NEAR(lerper->Pos().z, 5, 1e-4f);
}

TEST(LerperTest, ATempLerperIsReleasedWhenAnErrorLeavesItsScope) {
	Chain chain;
	chain.AddStraight(20);
	const auto fail = [] {
		const TempLerper lerper(Lerper::LerperType::None);
		throw std::runtime_error("failed");
	};
	EXPECT_THROW(fail(), std::runtime_error);
	EXPECT_EQ(Lerper::Pool().IdleCount(), 1);
}
