#include "game/level/objects/LevelObjectBase.h"

#include "game/modes/Logic_Base.h"
#include "math/collision/PointsAndLines.h"

#include <algorithm>

void LevelObjectBase::SetCollisionEventCallback(CallbackData::Callback callback, Logic_Base& logic,
												std::string_view eventID) {
	collisionCallbackData = {callback, &logic, this, std::string(eventID)};
}

bool LevelObjectBase::MayTouch(Vec3 lineStart, Vec3 lineEnd) const {
	const Vec3 pivot = GetCurrentFrameData().lastEvaluatedWPos;
	// Every bullet asks every object, so first try the segment's bounding box, which needs no square root.
	const Vec3 gap = Max(Min(lineStart, lineEnd) - pivot, pivot - Max(lineStart, lineEnd));
	if (std::max({gap.x, gap.y, gap.z}) > sweepRadius_) return false;
	return PointsAndLines::CalcClosestDistance2Line4Point(pivot, lineStart, lineEnd) < sweepRadius_;
}

bool LevelObjectBase::IsOOBBCollision2Player(Vec3 lineStart, Vec3 lineEnd, CollisionInfo& hit) const {
	hit = {};
	return IsPositionInitialized() &&
		   IsHitAtPose(GetCurrentFrameData(), lineStart, lineEnd, CollisionMode::BoundingBoxOnly, hit);
}

bool LevelObjectBase::IsPlayerShapeCollision(Vec3 lineStart, Vec3 lineEnd, Vec3& outLocalHit) const {
	outLocalHit = {};
	const PreviousFrameData& pose = GetCurrentFrameData();
	return IsPositionInitialized() &&
		   refClonedMeshInfo->IsLocalLineShapeHit(pose.ToLocal(lineStart), pose.ToLocal(lineEnd), outLocalHit);
}

bool LevelObjectBase::IsInsideSphere(Vec3 sphereWPos, float sphereRadiusSQR, bool centerOnlyCheck) const {
	const Vec3 center = GetLastKnownPosition(PositionType::CollisionMeshCenter) + debugGetInfo().centerOfMass();
	const Vec3 size = GetMeshOOBB().RawSize();
	const float margin = centerOnlyCheck ? 0 : std::max({size.x, size.y, size.z});
	return SquaredLength(center - sphereWPos) + margin * margin < sphereRadiusSQR;
}

bool LevelObjectBase::IsCollisionGroupOK() {
	return myCollisionID <= INVALID_COLLISION_ID || Logic_Base::IsCollisionGroupAndReset(myCollisionID);
}
