#include "game/level/objects/LevelObjectBase.h"

#include "core/runtime/Tick.h"
#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"
#include "math/ExtensionsQuaternion.h"

#include <limits>

namespace {
float ValueOf(LevelObjectBase::FailValue failValue) {
	using enum LevelObjectBase::FailValue;
	switch (failValue) {
	case MinusOne: return -1;
	case MinValue: return std::numeric_limits<float>::lowest();
	case MaxValue: return std::numeric_limits<float>::max();
	case Million: return 1'000'000;
	default: return 0;
	}
}
} // namespace

void LevelObjectBase::SetCurrentObjectLocation(Vec3 wpos, Quat rot) {
	PreviousFrameData record{Tick::FrameNumber(), wpos, rot, {}, {}};
	if (const Camera* camera = Player::GetViewCam()) {
		record.viewportPos = camera->ToViewport(wpos);
		record.viewportTargetPos = camera->ToViewport(record.ToWorld(refClonedMeshInfo->OOBBTargetCenterLocalPos()));
	}
	if (GetCurrentFrameData().frameNum == record.frameNum)
		previousLocations.Set(record);
	else
		previousLocations.SetNext(record);

	constexpr float ROUNDING_MARGIN = 0.01f;
	sweepRadius_ = boundingRadius_ + Distance(wpos, GetPreviousFrameData().lastEvaluatedWPos) + ROUNDING_MARGIN;
}

const LevelObjectBase::PreviousFrameData& LevelObjectBase::GetPreviousFrameData() const {
	const PreviousFrameData& older = previousLocations.Previous();
	const bool isOfLastFrame = older.frameNum != 0 && older.frameNum == Tick::FrameNumber() - 1;
	return isOfLastFrame ? older : GetCurrentFrameData();
}

bool LevelObjectBase::hasStoredLocation() const {
	return !ExtensionsQuaternion::IsInvalid(GetCurrentFrameData().lastOrientation);
}

void LevelObjectBase::invalidateLocationBuffer() {
	sweepRadius_ = 0;
	for (int i = 0; i < previousLocations.Count(); i++) {
		previousLocations[i].frameNum = 0;
		previousLocations[i].lastOrientation = {0, 0, 0, 0};
	}
}

void LevelObjectBase::realignPreviousLocationBuffer(Vec3 offset) {
	for (int i = 0; i < previousLocations.Count(); i++) previousLocations[i].lastEvaluatedWPos += offset;
}

Vec3 LevelObjectBase::GetLastKnownPosition(PositionType posType) const {
	using enum PositionType;
	const PreviousFrameData& pose = GetCurrentFrameData();
	if (!refClonedMeshInfo) return pose.lastEvaluatedWPos;
	switch (posType) {
	case MeshPivot:
	case LocatorCenter:
	case MoverCenter: return pose.lastEvaluatedWPos;
	case MassCenter: return pose.ToWorld(GetMeshOOBB().Center());
	default: return pose.ToWorld(refClonedMeshInfo->OOBBTargetCenterLocalPos());
	}
}

Vec3 LevelObjectBase::GetLastKnownPosition(PositionType posType, Quat& rot) const {
	rot = GetCurrentFrameData().lastOrientation;
	return GetLastKnownPosition(posType);
}

Mat4 LevelObjectBase::GetLastKnownMatrix() const {
	return Trs(GetLastKnownPosition(PositionType::EnemyTargetLockingCenter), GetCurrentFrameData().lastOrientation,
			   Vec3::One);
}

float LevelObjectBase::GetWorldDistance2Player(FailValue invalidReturnValue) const {
	if (!IsPositionInitialized()) return ValueOf(invalidReturnValue);
	Vec3 previous, now;
	Player::PositionsCollision(previous, now);
	return Distance(now, GetLastKnownPosition(PositionType::EnemyTargetLockingCenter));
}

float LevelObjectBase::GetMeterDistance2Player(FailValue invalidReturnValue) const {
	const Lerper* lerper = PathLerper();
	return lerper ? lerper->Distance2Player() - Player::PlayerLocal2NearPlane()
				  : GetWorldDistance2Player(invalidReturnValue);
}

Vec3 LevelObjectBase::GetLocal2Player() const { return Player::Object2PlayerLocalSpace(*this); }
