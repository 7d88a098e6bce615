#include "game/level/enemies/EnemySetup.h"
#include "game/level/objects/LevelObjectState.h"
#include "game/player/Player.h"
#include "math/ExtensionsQuaternion.h"
#include "math/collision/LinesAndBoxes.h"
#include "ui/hud/HUDController.h"

#include <algorithm>
#include <ranges>

// --- Weapon rays

void LevelObjectBase::EvaluateRayHitsToAll(Vec3 fromPos, Vec3 reachWPos, DamageMode weaponDamageType,
										   std::vector<TargetHitPoints>& hits) {
	CollisionInfo hit;
	const auto test = [&](LevelObjectBase* object) {
		if (object->TakesDamageFrom(weaponDamageType) && object->IsLaserRayCollision(fromPos, reachWPos, hit))
			hits.push_back({object, hit.worldHit, hit.localHit, hit.hitIterationMatrix, hit.distance});
	};
	for (LevelObjectBase* root : activeMoverItems()) {
		for (LevelObjectBase* child : std::views::reverse(root->childObjs)) test(child);
		test(root);
	}
}

bool LevelObjectBase::IsLaserRayCollision(Vec3 start, Vec3 end, CollisionInfo& hit) const {
	constexpr float DEGREES_PER_POSE = 15;
	hit = {};
	if (shootCheckMode == CollisionMode::Ignore || !MayTouch(start, end)) return false;

	const PreviousFrameData& now = GetCurrentFrameData();
	const PreviousFrameData& before = GetPreviousFrameData();
	const float angle = AngleBetween(now.lastOrientation, before.lastOrientation);
	const bool stoodStill = angle == 0 && Same(now.lastEvaluatedWPos, before.lastEvaluatedWPos);
	const int poses =
		stoodStill ? 1
				   : std::max(GetMeshOOBB().CalcOptimalRayMarchCount(now.lastEvaluatedWPos, before.lastEvaluatedWPos),
							  ToInt(angle / DEGREES_PER_POSE));

	PreviousFrameData pose = now;
	for (int i = 0; i < poses; i++) {
		if (i > 0) {
			const float t = float(i) / float(poses - 1);
			pose.lastEvaluatedWPos = Lerp(now.lastEvaluatedWPos, before.lastEvaluatedWPos, t);
			pose.lastOrientation =
				ExtensionsQuaternion::SafeTowards(now.lastOrientation, before.lastOrientation, angle * t);
		}
		if (IsHitAtPose(pose, start, end, shootCheckMode, hit)) return true;
	}
	return false;
}

bool LevelObjectBase::IsHitAtPose(const PreviousFrameData& pose, Vec3 start, Vec3 end, CollisionMode mode,
								  CollisionInfo& hit) const {
	const OOBB_3D_Thin& box = GetMeshOOBB();
	const Vec3 localStart = pose.ToLocal(start), localEnd = pose.ToLocal(end);
	Vec3 localHit;
	float distance;
	if (!LinesAndBoxes::IsRayHitBoundingBox(localStart, localEnd, box.Min, box.Max, localHit, distance)) return false;

	if (mode == CollisionMode::BoundingBoxAndShapeRaycast) {
		const Vec3 beyondBox = localHit + Normalized(localEnd - localStart) * box.Diameter();
		if (!refClonedMeshInfo->IsLocalLineShapeHit(localHit, beyondBox, localHit)) return false;
		distance = Distance(localStart, localHit);
	}
	hit = {distance, pose.ToWorld(localHit), localHit, pose.CreateMatrix()};
	return true;
}

// --- Explosions

PooledList<LevelObjectBase*> LevelObjectBase::GetObjectsByRadius(Vec3 center, float radius) {
	PooledList<LevelObjectBase*> found(40);
	const auto test = [&](LevelObjectBase* object) {
		const Vec3 target = object->GetLastKnownPosition(PositionType::EnemyTargetLockingCenter);
		if (object->IsPositionInitialized() && SquaredLength(target - center) <= radius * radius)
			found->push_back(object);
	};
	for (LevelObjectBase* root : std::views::reverse(activeMoverItems())) {
		test(root);
		std::ranges::for_each(root->childObjs, test);
	}
	return found;
}

// --- Lines of sight

bool LevelObjectBase::IsLineOfSightBlocker() const {
	return refOriginalEnemySetupInfo &&
		   HasMask(refOriginalEnemySetupInfo->sightMode, EnemySetup::SightMode::BlocksSight);
}

bool LevelObjectBase::LineOfSightTest(Vec3 fromPos, Vec3 reachWPos) const {
	CollisionInfo hit;
	if (!IsLaserRayCollision(fromPos, reachWPos, hit)) return false;
	const float ownDistance = hit.distance;
	return std::ranges::none_of(activeMoverItems(), [&](const LevelObjectBase* root) {
		return root != this && root->IsLineOfSightBlocker() && root->IsLaserRayCollision(fromPos, reachWPos, hit) &&
			   hit.distance < ownDistance;
	});
}

void LevelObjectBase::UpdateHUDAndCalcLineOfSights() {
	for (LevelObjectBase* root : std::views::reverse(activeMoverItems())) {
		root->updateHUDAndCalcLineOfSights();
		for (LevelObjectBase* child : root->childObjs) child->updateHUDAndCalcLineOfSights();
	}
}

void LevelObjectBase::updateHUDAndCalcLineOfSights() {
	if (IsDestinedToDie() || !ICanBeTargetedByMissile()) return;
	if (!HasBecomeVisibleOnce) {
		const Vec3 target = GetLastKnownPosition(PositionType::EnemyTargetLockingCenter);
		HasBecomeVisibleOnce = LineOfSightTest(Player::Position(), target);
	}
	if (HasBecomeVisibleOnce) HUDController::IamTargetable(*this);
}
