#include "extras/level/Item_DemoBall.h"
#include "extras/level/Item_Mine.h"
#include "extras/level/LaserItems.h"
#include "game/modes/patterns/PatternFixture.h"
#include "game/modes/patterns/WallPatterns.h"
#include "game/player/Player.h"

namespace {

using ClippingMode = VolumeLaser::ClippingMode;

// In art mode, at a steady speed through an empty tunnel whose origin keeps shifting.
class UnplacedItemsTest : public PatternFixture {
protected:
	static const Locator& End(const LevelObjectBase& item, int index) { return *item.GetMover()->locs[index]; }
	static Vec3 SeenFrom(const Locator& frame, Vec3 world) {
		return Inverse(frame.GetRot()) * (world - frame.GetPos());
	}

	static void CreateAllRoots() {
		Item_DebugLaser::CreateWall();
		Item_LaserStatic::CreateWall();
		Item_LaserWall::CreateWall();
		Item_VolumeLaser::CreateLaserVolume(ClippingMode::ClipAll);
		Item_DemoBall::CreateBall();
	}
	static int CountTakenFromPools() {
		return Item_DebugLaser::Pool().InUseCount() + Item_LaserStatic::Pool().InUseCount() +
			   Item_LaserWall::Pool().InUseCount() + Item_VolumeLaser::Pool().InUseCount() +
			   Item_DemoBall::Pool().InUseCount() + Item_Mine::Pool().InUseCount() + Locator::Pool().InUseCount() +
			   Locator_Mover::Pool().InUseCount() + VolumeLaser::ActiveCount();
	}
};

} // namespace

TEST_F(UnplacedItemsTest, ItemsReturnEverythingWhenLeftBehindOrTerminated) {
	const int before = CountTakenFromPools();
	CreateAllRoots();
	Item_Mine::CreateMine().attachStacked(*Place(Patterns::onRandomWall).at(0), Direction::ToBack, {});
	CreateAllRoots(); // the same pooled objects again
	EXPECT_EQ(LevelObjectBase::activeMoverItems().size(), 6u);
	world.Engine().StepUntil([] { return LevelObjectBase::activeMoverItems().empty(); }, 40);
	EXPECT_EQ(CountTakenFromPools(), before);

	Item_Mine& mine = Item_Mine::CreateMine();
	EXPECT_TRUE(LevelObjectBase::activeMoverItems().empty());
	mine.Recycle();
	EXPECT_EQ(CountTakenFromPools(), before);
}

TEST_F(UnplacedItemsTest, AVolumeLaserSpansTheTunnelOrJoinsABundle) {
	Item_VolumeLaser& item = Item_VolumeLaser::CreateLaserVolume(ClippingMode::NoClipping);
	EXPECT_EQ(item.Laser().clipMode, ClippingMode::NoClipping);
	world.FlyFor(2);
	const float height = End(item, 0).currentUV.y;
	EXPECT_LT(Distance(SeenFrom(End(item, 0), item.Laser().From()), {-9, height, 0}), 0.01f);
	EXPECT_LT(Distance(SeenFrom(End(item, 0), item.Laser().To()), {9, height, 0}), 0.01f);

	item.debugNewPos(5, 3); // column 2, row 1
	world.Engine().Step();
	EXPECT_LT(Distance(End(item, 1).currentUV, {0.3f, 0}), 0.03f);
	EXPECT_LT(Distance(End(item, 0).currentUV, End(item, 1).currentUV * 18), 0.001f);
	EXPECT_NEAR(SeenFrom(End(item, 0), item.Laser().To()).z, -10, 1); // one long step is inexact
}

TEST_F(UnplacedItemsTest, AStaticLaserStaysWhileTheOthersCircle) {
	const Item_LaserStatic& fixed = Item_LaserStatic::CreateWall();
	const LaserItem* const circling[] = {&Item_LaserWall::CreateWall(), &Item_DebugLaser::CreateWall()};
	const Item_VolumeLaser& marker = Item_VolumeLaser::CreateLaserVolume(ClippingMode::ClipAll);
	const Vec3 start = SeenFrom(End(marker, 0), fixed.Laser().From());
	for (const LaserItem* item : circling) EXPECT_LT(Distance(End(*item, 0).currentUV, {0, 6}), 0.01f);

	world.FlyFor(1.5f); // a fifth of the swing, which eases to 37.4 degrees
	EXPECT_LT(Distance(SeenFrom(End(marker, 0), fixed.Laser().From()), start), 0.01f);
	for (const LaserItem* item : circling) {
		EXPECT_LT(Distance(SeenFrom(End(*item, 0), item->Laser().From()), {5.47f, 4.76f, 0}), 0.1f);
		EXPECT_LT(Distance(SeenFrom(End(*item, 1), item->Laser().To()), {-5.47f, -4.76f, 0}), 0.1f);
	}
	EXPECT_NEAR(End(*circling[1], 0).lerper->Distance2Player(), 5 - 0.1f * 1.5f * Player::CurSpeed(), 0.7f);
}

TEST_F(UnplacedItemsTest, TheBallsLightsDriftWithIt) {
	const Item_DemoBall& ball = Item_DemoBall::CreateBall();
	ASSERT_EQ(ball.Lasers().size(), 23u);
	EXPECT_LT(Distance(ball.GetPosUV(), {-1.35f, -0.6f}), 0.01f);
	world.FlyFor(2.05f); // half way across
	EXPECT_NEAR(ball.GetPosUV().x, 0, 0.05f);
	for (const PooledLaser& laser : ball.Lasers())
		EXPECT_THAT(Distance(laser->From(), End(ball, 0).CalcWPos()),
					testing::AllOf(testing::Gt(1.39f), testing::Lt(2.8f)));
}
