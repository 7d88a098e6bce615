#include "engine/base/Random.h"
#include "engine/render/SkinnedRenderer.h"
#include "support/GameView.h"
#include "visuals/lasers/BoneLaserHelper.h"
#include "visuals/lasers/VolumeLaserManager.h"

#include <gtest/gtest.h>

using enum VolumeLaser::ClippingMode;

namespace {
class VolumeLaserTest : public testing::Test {
protected:
	// The ends are in view space.
	void Project(Vec3 from, Vec3 to, float fromFactor = 1, float toFactor = 1) {
		laser.SetNewCoords(view.ToWorld(from), view.ToWorld(to), fromFactor, toFactor);
		laser.updateProjection();
	}
	bool IsVisible() const { return laser.myGO()->Find<SkinnedRenderer>()->IsEnabled(); }
	Vec3 OnScreen(const SceneObject& bone) const { return view.ViewCam().ToViewport(bone.Position()); }

	GameView view;
	VolumeLaser& laser = *VolumeLaser::GetLaser(ColorSet::Red);
	SceneObject &start = *laser.LaserRenderer().boneStart, &end = *laser.LaserRenderer().boneEnd;
};
} // namespace

TEST_F(VolumeLaserTest, TheSharedMeshIsACapsuleOnTwoBones) {
	const MeshData& mesh = BoneLaserHelper::LaserData();
	ASSERT_EQ(mesh.VertexCount(), 20);
	ASSERT_EQ(mesh.IndicesCount(), 60);
	// With the bones 3 apart, the triangles cover a 3 x 2 rectangle and a 16-gon exactly once.
	const auto posed = [&](int i) {
		return mesh.verts[mesh.indices[i]] + Vec3{0, 0, 3.0f * mesh.weights[mesh.indices[i]]};
	};
	float area = 0;
	for (int i = 0; i < 60; i += 3) area += MeshData::area(posed(i), posed(i + 1), posed(i + 2));
	EXPECT_NEAR(area, 6 + 8 * Sin(22.5f * DEG_TO_RAD), 1e-4f);
	EXPECT_TRUE(Near(mesh.verts[5], {0, 0, -1})) << "the start cap points backwards";
}

TEST_F(VolumeLaserTest, ClippingModesDecideWhatIsVisible) {
	struct Case {
		VolumeLaser::ClippingMode mode;
		float fromDepth, toDepth;
		bool visible, clipped;
	};
	for (const Case& c : {Case{ClipAll, 5, 9, true, false},
						  {ClipAll, -3, 0.1f, false, false},
						  {ClipAll, 9, -3, true, true},
						  {ClipAll, 0.5f, 9, true, true},
						  {ClipAll, 0.6f, 0.6f, false, false},
						  {NoClipping, 9, -3, false, false},
						  {NoClipping, 0.5f, 9, true, false}}) {
		SCOPED_TRACE(testing::Message() << int(c.mode) << ": " << c.fromDepth << " to " << c.toDepth);
		laser.clipMode = c.mode;
		Project({0.3f, 0, c.fromDepth}, {0, 0.3f, c.toDepth});
		EXPECT_EQ(IsVisible(), c.visible);
		EXPECT_EQ(laser.WasClippingCameraNearPlane, c.clipped);
	}
}

TEST_F(VolumeLaserTest, TheStartBoneTakesTheNearerEndAndItsFactor) {
	Project({10, 0, 20}, {-10, 0, 10}, 0.3f, 2);
	EXPECT_LT(Distance(start.Position(), view.ToWorld({-10, 0, 10})), 1e-3f);
	EXPECT_LT(Distance(end.Position(), view.ToWorld({10, 0, 20})), 1e-3f) << "a long beam is not squeezed";
	const float stretch = Pow(Atan2(10 / 20.0f, OnScreen(end).x - OnScreen(start).x) / 3.14159f, 1.4f);
	EXPECT_LT(Distance(start.LocalScale(), Vec3{1, 1, 1 + 4 * stretch} * 2), 1e-3f);
	EXPECT_LT(Distance(end.LocalScale(), Vec3{1, 1, 1 + 30 * stretch} * 0.3f), 1e-3f);
}

TEST_F(VolumeLaserTest, EndOnItIsADiscThatFacesTheCamera) {
	for (float depth = 2; depth < 20; depth += 0.37f) {
		SCOPED_TRACE(depth);
		const Vec3 ray{0.1f, 0.2f, 1};
		Project(ray * depth, ray * 40);
		EXPECT_LT(Distance(start.Position(), end.Position()), 1e-3f);
		EXPECT_LT(Distance(end.LocalScale(), Vec3::One), 1e-3f);
		EXPECT_NEAR(std::abs(Dot(start.Right(), view.ViewCam().Owner().Forward())), 1, 1e-4f);
	}
}

TEST_F(VolumeLaserTest, ABeamWhollyShortOfTheSafePlaneShrinksOntoIt) {
	Project({0, 0, -3}, {0.35f, 0, 0.5f});
	EXPECT_TRUE(IsVisible());
	EXPECT_LT(Distance(start.Position(), view.ToWorld({0.4f, 0, 1})), 1e-3f);
	EXPECT_LT(Distance(end.Position(), start.Position()), 1e-3f);
}

TEST_F(VolumeLaserTest, AShotThatPassesTheShipIsHiddenBeforeItsLineWouldMeetThePlaneElsewhere) {
	for (const Vec3 direction : {Vec3{1, 0, 0.01f}, Vec3{1, 1, 0.5f}, Vec3{0, -1, 1}}) {
		Project(Vec3{0.1f, 0, 0.3f}, Vec3{0.1f, 0, 0.3f} + Normalized(direction) * 0.5f);
		EXPECT_FALSE(IsVisible()) << direction.z;
		view.TickFlares();
		EXPECT_EQ(FlareManager::LiveCount(), 0);
	}
}

TEST_F(VolumeLaserTest, AShotThatLeavesTheShipFlashesHoweverWideItIsAimed) {
	for (const float degrees : {0.0f, 20.0f, 40.0f}) {
		const Vec3 direction{Sin(degrees * DEG_TO_RAD), 0, Cos(degrees * DEG_TO_RAD)};
		Project({0, 0, 0.3f}, Vec3{0, 0, 0.3f} + direction * 0.1f);
		EXPECT_TRUE(IsVisible()) << degrees;
	}
}

TEST_F(VolumeLaserTest, RandomBeamsFaceTheCameraAndStayBeyondTheSafePlane) {
	Random::Seed(5);
	const auto point = [] {
		return Vec3{Random::Range(-4.0f, 4.0f), Random::Range(-4.0f, 4.0f), Random::Range(-10.0f, 30.0f)};
	};
	for (int i = 0; i < 3000; ++i) {
		const Vec3 from = point(), to = point();
		Project(from, to);
		if (std::max(from.z, to.z) < 1.1f) continue;
		ASSERT_TRUE(IsVisible()) << i;
		ASSERT_GT(OnScreen(start).z, VolumeLaser::SafeNearPlane() - 1e-3f) << i;
		ASSERT_GE(OnScreen(end).z, OnScreen(start).z - 1e-3f) << i;
		if (laser.WasClippingCameraNearPlane) {
			ASSERT_LE(start.LocalScale().z, VolumeLaser::nearClipSafe) << i;
		}
		// The far end keeps its screen position, and the bones run along the beam.
		const Vec3 error = OnScreen(end) - view.ViewCam().ToViewport(view.ToWorld(from.z > to.z ? from : to));
		ASSERT_LT(Length(Vec2{error.x, error.y}), 1e-3f) << i;
		const Vec3 along = end.Position() - start.Position();
		if (Length(along) > 0.05f) {
			ASSERT_GT(Dot(start.Forward(), Normalized(along)), 0.999f) << i;
		}
		// The capsule is never seen edge-on: its width points out of the plane through the eye and the beam.
		const Vec3 sideways = Normalized(Cross(start.Position() - view.ViewCam().Owner().Position(), start.Forward()));
		if (std::abs(OnScreen(start).x - 0.5f) < 0.5f && std::abs(OnScreen(start).y - 0.5f) < 0.5f) {
			ASSERT_GT(std::abs(Dot(start.Up(), sideways)), 0.4f) << i;
		}
	}
}

TEST_F(VolumeLaserTest, ABeamThroughTheNearPlaneLightsAFlareWhileItIsThere) {
	const auto flaresAfterAFrame = [&] {
		VolumeLaser::LateRecalculateAllBoneTransforms();
		view.TickFlares();
		return FlareManager::LiveCount();
	};
	Project({-2.6f, 0, -4}, {4, 0, 8});
	EXPECT_LT(Distance(laser.wasCameraNearClipWPos, view.ToWorld({0.15f, 0, 1})), 1e-3f);
	EXPECT_EQ(flaresAfterAFrame(), 13);
	Project({0.4f, 0, 5}, {4, 0, 8});
	EXPECT_EQ(flaresAfterAFrame(), 0);
	Project({-2.6f, 0, -4}, {4, 0, 8});
	EXPECT_EQ(flaresAfterAFrame(), 13);
	VolumeLaserManager::FreeLaserVolume(&laser);
	EXPECT_EQ(flaresAfterAFrame(), 0);
	EXPECT_FALSE(IsVisible());
}

TEST_F(VolumeLaserTest, AWorldShiftMovesTheBeamAtItsNextProjection) {
	Project({-5, 0, 10}, {5, 0, 10});
	const Vec3 before = start.Position() + end.Position();
	VolumeLaser::Realign2World({0, 1, 0});
	VolumeLaserManager::SetProjectionCamera(nullptr);
	VolumeLaser::LateRecalculateAllBoneTransforms();
	EXPECT_TRUE(Same(start.Position() + end.Position(), before));
	VolumeLaserManager::SetProjectionCamera(&view.ViewCam());
	VolumeLaser::LateRecalculateAllBoneTransforms();
	EXPECT_LT(Distance(start.Position() + end.Position(), before + Vec3{0, 2, 0}), 1e-3f);
}

TEST_F(VolumeLaserTest, WarmedLasersAreReusedAndSurviveTheLossOfTheirObject) {
	VolumeLaser::Warmup(50);
	VolumeLaserManager::WarmupLasers();
	EXPECT_EQ(VolumeLaser::ActiveCount(), 1);
	EXPECT_EQ(VolumeLaserManager::ProjectionCamera().Get(), &view.ViewCam());
	for (int i = 0; i < 50; ++i) VolumeLaser::GetLaser(ColorSet::Lime);
	EXPECT_EQ(VolumeLaserManager::rootLasers().Children().size(), 51u);

	laser.width = 3;
	laser.Recycle();
	DestroyNow(*laser.myGO());
	ASSERT_EQ(VolumeLaser::GetLaser(ColorSet::Aqua), &laser);
	EXPECT_EQ(laser.width, 1);
	Project({-5, 0, 10}, {5, 0, 10});
	EXPECT_NE(laser.myGO()->Find<SkinnedRenderer>()->DrawnMesh(), nullptr);
}
