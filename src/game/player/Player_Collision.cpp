// The player's hit box, and the pose of the last frame that swept tests and enemy aim start from.

#include "core/helpers/ExtensionsCamera.h"
#include "core/runtime/DeviceInfo.h"
#include "engine/base/PerApp.h"
#include "engine/objects/SceneObject.h"
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "math/collision/LinesAndBoxes.h"

namespace {
struct History {
	Vec3 position;
	Quat orientation;
	Vec3 tickVelocity, secondVelocity;
};

struct HitBox {
	Vec3 nearPlaneRegion{2, 1, 0.1f}; // the near plane's top right corner in the rig
	Vec3 extents;                     // of the box around the camera, in the camera's space
};

History& Previous() { return PerApp<History>(); }
HitBox& Box() { return PerApp<HitBox>(); }
} // namespace

// --- History

void Player::StoreLastPosition(float lastFrameTick) {
	const SceneObject* view = GetViewCamTForm();
	if (!view) return;
	const float tick = lastFrameTick == 0 ? DeviceInfo::fFrameTimeForFPS() : lastFrameTick;
	const Vec3 moved = Inverse(view->Rotation()) * (Position() - Position_Previous());
	const Vec3 sideways{moved.x, moved.y, 0};
	Previous() = {Position(), Orientation(), sideways, sideways / tick};
}

void Player::RealignHistory(Vec3 offset) { Previous().position += offset; }

Vec3 Player::Position_Previous() { return Previous().position; }
Quat Player::Orientation_Previous() { return Previous().orientation; }
Vec3 Player::TickVelocity4Aiming() { return Previous().tickVelocity; }
Vec3 Player::SecondVelocity4Aiming() { return Previous().secondVelocity; }

// --- Collision

void Player::FitHitBox(const Camera& camera) {
	const Vec2 halfSize = ExtensionsCamera::CalcSizeAtDistance(camera, camera.nearPlane) * 0.5f;
	Box().extents = {halfSize.x, halfSize.y, camera.nearPlane};
	Box().nearPlaneRegion = Box().extents + instance()->camCtrl->CameraPivot();
}

Vec2 Player::PlayerLocalCollisionRegion() { return {Box().nearPlaneRegion.x, Box().nearPlaneRegion.y}; }
float Player::PlayerLocal2NearPlane() { return Box().nearPlaneRegion.z; }

// The camera sits one near distance behind the rig, so the center of the near plane is the rig's own position.
Vec3 Player::PlayerCollisionCenter() { return Position_Previous(); }

void Player::PositionsCollision(Vec3& prev, Vec3& now) {
	const Vec3 nose = Orientation_Previous() * Vec3::Forward * Box().extents.z;
	prev = Position_Previous() + nose;
	now = Position() + nose;
}

Vec3 Player::Object2PlayerLocalSpace(const LevelObjectBase& obj) {
	return Inverse(Orientation()) * (obj.GetCurrentFrameData().lastEvaluatedWPos - Position());
}

bool Player::IsProjectileHit(Vec3 projLastFramePos_W, Vec3 curFramePos_W) {
	const Camera* camera = GetViewCam();
	if (!camera || !IsPlayerAliveAndActive()) return false; // lasers outlive the run
	const Mat4 toView = camera->Owner().ToLocal();
	const Vec3 from = TransformPoint(toView, projLastFramePos_W);
	const Vec3 to = TransformPoint(toView, curFramePos_W);
	Vec3 hit;
	float distance = 0;
	if (!LinesAndBoxes::IsRayHitBoundingBox(from, to, -Box().extents, Box().extents, hit, distance)) return false;

	const Vec3 onScreen = camera->ToViewport(TransformPoint(camera->Owner().ToWorld(), hit));
	GameManager::CreateScreenEffect(GameManager::EffectType::Damage, {onScreen.x, onScreen.y});
	GameManager::PlayerDamage(DamageType::Collision_Laser, 1);
	return true;
}
