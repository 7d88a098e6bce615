#include "game/level/LevelCreator.h"

#include "game/level/objects/Arena.h"

#include <gmock/gmock.h>

namespace {

using LevelCreator::Creator;
using EventType = LevelCreator::LevelStepper::EventType;
using testing::DoubleNear;
using testing::ElementsAre;
using testing::Pointwise;

// The callbacks of one series.
struct Recording {
	std::string calls; // "[" for the start, "." for an event, "]" for the end
	std::vector<double> meters;
	std::vector<float> lerps;

	void operator()(EventType event, const Creator& me) {
		calls += "[.]"[int(event)];
		if (event != EventType::Event) return;
		meters.push_back(me.curMeter);
		lerps.push_back(me.myStepper->CurrentEventLerp());
	}
};

struct LevelCreatorTest : Arena {
	Creator Series(double length, int count) { return Creator::NewCount(logic.get(), length, count); }
	Recording Fly(const Creator& settings, float speed = 30) {
		Recording recording;
		SetSpeed(speed);
		list.NewSimple(std::ref(recording), settings);
		FlyToTheEnd();
		return recording;
	}
	void FlyToTheEnd() {
		EXPECT_TRUE(world.Engine().StepUntil([&] { return list.Count() == 0; }));
	}

	LevelCreator::StepperList list;
};

// 100 m span several bits, so the floating origin shifts meanwhile.
TEST_F(LevelCreatorTest, EventsFireInTheMiddleOfTheirSteps) {
	const Recording plain = Fly(Series(100, 4));
	EXPECT_EQ(plain.calls, "[....]");
	EXPECT_THAT(plain.meters, Pointwise(DoubleNear(0.7), {12.5, 37.5, 62.5, 87.5}));
	EXPECT_THAT(plain.lerps, Pointwise(testing::FloatEq(), {0.0f, 1 / 3.0f, 2 / 3.0f, 1.0f}));

	Creator shifted = Creator::NewMeters(logic.get(), 100, 25);
	shifted.halfZMoveOffset01 = 0.25f;
	EXPECT_THAT(Fly(shifted).meters, Pointwise(DoubleNear(0.7), {18.75, 43.75, 68.75, 93.75}));

	const Recording boss = Fly(Creator::NewBoss(logic.get()));
	EXPECT_THAT(boss.meters, ElementsAre(DoubleNear(20, 0.7)));
	EXPECT_THAT(boss.lerps, ElementsAre(0.5f));
}

TEST_F(LevelCreatorTest, OddSeriesStillEnd) {
	EXPECT_EQ(Fly(Series(100, 11)).meters.size(), 10u) << "seeded levels rely on this rounding";
	EXPECT_EQ(Fly(Series(10, 0)).calls, "[]");
	EXPECT_EQ(Fly(Series(0, 3)).calls, "[]");
	EXPECT_NEAR(double(Fly(Series(10, 40), 60).meters.size()), 10, 1) << "one event per frame; the rest is dropped";
}

TEST_F(LevelCreatorTest, AnEventAtTheVeryEndIsNotLost) {
	SetSpeed(0);
	Recording recording;
	Creator settings = Series(100, 1);
	settings.halfZMoveOffset01 = 0.5f;
	const double start = Player::PlayerRealMeters();
	list.NewSimple(std::ref(recording), settings);
	for (const double meter : {99.999998, 100.2}) {
		Player::SetLevelTotalPreviousBitsSummedMeters(start + meter - Player::PlayerNormMeters());
		Step(1);
	}
	EXPECT_EQ(recording.calls, "[.]");
}

TEST_F(LevelCreatorTest, CallbacksMayStartAndEndSeries) {
	SetSpeed(30);
	Recording victim, bystander, offspring;
	LevelCreator::StepperList doomed;
	doomed.NewSimple(std::ref(victim), Series(10, 1));
	doomed.NewSimple(
		[&](EventType event, const Creator& me) {
			EXPECT_NE(event, EventType::Event_Series_End);
			if (event != EventType::Event) return;
			doomed.RecycleAll_AtLogicEnded(); // includes the running series
			EXPECT_EQ(me.myLogic, logic.get());
			list.NewSimple(std::ref(offspring), Series(10, 1));
		},
		Series(10, 1));
	list.NewSimple(std::ref(bystander), Series(10, 1));

	ASSERT_TRUE(world.Engine().StepUntil([&] { return doomed.Count() == 0; }));
	EXPECT_EQ(bystander.calls, "[.") << "stepped in the same frame";
	FlyToTheEnd();
	EXPECT_EQ(victim.calls, "[.");
	EXPECT_EQ(bystander.calls, "[.]");
	EXPECT_EQ(offspring.calls, "[.]");
	EXPECT_EQ(LevelCreator::ActiveCount(), 0);
}

TEST_F(LevelCreatorTest, ASeriesThatFailsStillEndsAndHoldsUpNoOther) {
	SetSpeed(30);
	world.Engine().ExpectError("no room");
	Recording broken, bystander;
	list.NewSimple(
		[&](EventType event, const Creator& me) {
			broken(event, me);
			throw std::runtime_error("no room");
		},
		Series(10, 2));
	list.NewSimple(std::ref(bystander), Series(10, 2));
	FlyToTheEnd();
	EXPECT_EQ(broken.calls, "[..]");
	EXPECT_EQ(bystander.calls, "[..]");
}

TEST_F(LevelCreatorTest, ASeriesEndsWithItsList) {
	Recording recording;
	LevelCreator::StepperList().NewSimple(std::ref(recording), Series(5, 1));
	SetSpeed(30);
	Step(30);
	EXPECT_EQ(recording.calls, "[");
}

TEST_F(LevelCreatorTest, CallbacksAndTheirObjectsGetTheRewardGroupOfTheSeries) {
	SetSpeed(30);
	const auto check = [&](EventType, const Creator& me) {
		EXPECT_EQ(GameManager::CurrentRewardGroupID(), me.myRewardID);
		EXPECT_EQ(Wall(50).myRewardID, me.myRewardID);
	};
	Creator first = Series(10, 2), second = Series(10, 2);
	const int firstID = first.CreateBonusGroup();
	EXPECT_EQ(second.CreateBonusGroup(), firstID + 1);
	for (const Creator& settings : {first, Series(10, 2), second}) list.NewSimple(check, settings);
	FlyToTheEnd();
}

} // namespace
