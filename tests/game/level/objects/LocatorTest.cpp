#include "Arena.h"

namespace {
using Event = Locator_Mover::LocatorCallbackEvent;
using enum Locator::InteractionMode;

// A bare mover that records its events.
class LocatorTest : public Arena {
protected:
	~LocatorTest() override { RecycleElements(movers_); }

	Locator_Mover& MoverFor(Locator* loc0, Locator* loc1 = nullptr) {
		events.clear();
		const auto record = [](Event event, Locator_Mover&, float) { events.push_back(event); };
		return *movers_.emplace_back(Locator_Mover::GetLocatorMove(owner_, record, loc0, loc1));
	}
	static Locator* FreeLocatorAt(float metersAhead) {
		const Lerper& near = *WorldCreator::world()->NearLerper();
		return Locator::GetStatic(near.Pos() + near.Forward() * metersAhead, near.Rot(), TunnelSize::def_9_6);
	}

	static inline std::vector<Event> events;

private:
	LevelObjectBase owner_;
	std::vector<Locator_Mover*> movers_;
};
} // namespace

TEST_F(LocatorTest, KillRules) {
	const struct {
		Locator::InteractionMode rules;
		float meters, dieTime;
		bool dies;
	} cases[] = {
		{DieBehindCamera, -9, 0, false},
		{DieBehindCamera, -11, 0, true},
		{DieBehindCamera, 500, 0, false},
		{DieWhenFar, 209, 0, false},
		{DieWhenFar, 211, 0, true},
		{DieWhenFar, -211, 0, true},
		{DieAfterTime, 0, 0.5f, true},
		{DieAfterTime, 0, 0.6f, false},
		{NeverDie | DieWhenFar | DieBehindCamera | DieAfterTime, -300, 0, false},
	};
	for (const auto& c : cases) {
		Locator_Mover& mover = MoverFor(FreeLocatorAt(c.meters));
		mover.SetLifetime(c.rules, c.dieTime);
		mover.TickAll_CallEvents_MarkKilled(0.5f);
		EXPECT_EQ(mover.IsKilled(), c.dies) << int(c.rules) << " at " << c.meters;
	}
}

TEST_F(LocatorTest, AMoverIsKilledOnlyWithItsLastLocator) {
	EXPECT_TRUE(MoverFor(nullptr).IsKilled());
	Locator_Mover& mover = MoverFor(FreeLocatorAt(300), FreeLocatorAt(200));
	mover.locs[1]->zSpeed = 6;
	mover.TickAll_CallEvents_MarkKilled(1);
	EXPECT_FALSE(mover.IsKilled());
	mover.TickAll_CallEvents_MarkKilled(1);
	EXPECT_TRUE(mover.IsKilled());
}

TEST_F(LocatorTest, RunningOutOfTunnelKillsOnceAndLeavesItFlyingFromThePathsEnd) {
	Locator* locator = Locator::GetAutoLerped(*WorldCreator::world()->FarLerper());
	locator->zSpeed = 30;
	Locator_Mover& mover = MoverFor(locator);
	mover.TickAll_CallEvents_MarkKilled(1);
	EXPECT_EQ(events, (std::vector{Event::Evaluate, Event::LerperKilled, Event::Finished}));
	EXPECT_TRUE(mover.IsKilled());
	const GameSplinePoint end = WorldCreator::world()->lastWorldFlyDirection();
	EXPECT_LT(Distance(locator->GetPos(), end.pos), 0.001f);

	events.clear();
	mover.TickAll_CallEvents_MarkKilled(1);
	EXPECT_EQ(events, (std::vector{Event::Evaluate, Event::Finished}));
	EXPECT_LT(Distance(locator->GetPos(), end.pos + end.forward * 30), 0.01f);
}
