#include "game/player/Player.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "input/SensorManager.h"
#include "input/SensorUpdater.h"
#include "maths/ZELMathf.h"
#include "persistence/ConfigPersistent.h"
#include "visuals/world/SkyboxCreator.h"

DESCRIBE(Player, (camCtrl), ())

namespace {
struct PlayerState {
	Ref<Player> instance;
	bool isAlive = false;
	Player::LookMode lookMode = Player::LookMode::Menu_Static_No_Movement;
	bool slowCalibration = false; // the countdown lets "straight ahead" follow the device

	Vec2 steering{1, 1}; // gain and direction, sideways and up
	Vec2 uv;
	QuaternionD tilt;

	double passedMeters = 0; // of the bits that were dropped since the level's start

	Vec3 previousPosition, velocity;
	Quat previousRotation;
};
}

static PlayerState& State() { return PerApp<PlayerState>(); }
static SceneObject& Rig() { return State().instance->Owner(); }
static bool HasRig() { return Alive(State().instance); }
static Lerper* PathLerper() {
	const World* world = WorldCreator::world();
	return world ? world->PlayerLerper() : nullptr;
}

const Ref<Player>& Player::instance() { return State().instance; }

void Player::OnWake() { State().instance = this; }

void Player::OnStart() {
	GetViewCam()->fieldOfView = Camera_FOV;
	CameraController::ResetVirtualPosition();
}

Camera* Player::GetViewCam() { return HasRig() ? &instance()->camCtrl->ViewCam() : nullptr; }
SceneObject* Player::GetViewCamTForm() { return GetViewCam() ? &GetViewCam()->Owner() : nullptr; }

void Player::SetupCamFov(float near, float far) {
	Camera* camera = GetViewCam();
	if (!camera) return;
	camera->nearPlane = near;
	camera->farPlane = far;
	camera->fieldOfView = Camera_FOV;
	camera->Owner().SetLocalPosition({0, 0, -near});
}

// --- In the game or not

static void SetActive(bool active) {
	PlayerState& player = State();
	if (player.isAlive == active) return;
	player.isAlive = active;
	Player::setControlMode(active ? Player::LookMode::Play_MoveAroundCalibration
								  : Player::LookMode::Menu_Static_No_Movement);
}

void Player::Activate() { SetActive(true); }
void Player::Disable() { SetActive(false); }
bool Player::IsPlayerAliveAndActive() { return State().isAlive; }

void Player::setControlMode(LookMode mode) {
	State().lookMode = mode;
	StoreLastPosition(0);
}

void Player::OnCountdownEvent(OrientationStatus status) {
	const bool isLazy = status == OrientationStatus::ShowLazyMovements;
	State().slowCalibration = isLazy;
	if (isLazy || status == OrientationStatus::Entered_Game) SensorUpdater::OnResetGameOrientation();
	if (isLazy) setControlMode(LookMode::Play_MoveAroundCalibration);
}

void Player::InitNewGameControls() {
	const ConfigPersistentData& saved = ConfigPersistent::Saved();
	const float gain = 0.7f + 0.7f * saved.GyroMovementRange();
	State().steering = {saved.GyroFlipMovementX() ? -gain : gain, saved.GyroFlipMovementY() ? -gain : gain};
}

void Player::setMinimumSpeed(float speed) {
	if (speed >= CurSpeed()) setSpeedByDuration(speed, 0.6f);
}

// --- Steering

// A turn of 40 degrees, either way, is all that counts.
static float SignedPart(float degrees) {
	constexpr float MAX_ANGLE = 40;
	return ZELMathf::Clamp(degrees > 180 ? degrees - 360 : degrees, -MAX_ANGLE, MAX_ANGLE) / MAX_ANGLE;
}

Player::ControlPose Player::Steer(Vec3 angles) {
	constexpr float MOVE_SPEED = 10, TILT = 5;
	const float sideways = SignedPart(angles.x) * State().steering.x;
	const float up = SignedPart(angles.y) * State().steering.y;
	const Vec2 size = PathLerper() ? TunnelDimensions().wh : WorldCreator::TunnelDim().wh;
	return {
		{-ZELMathf::Clamp(sideways * MOVE_SPEED, -size.x, size.x), -ZELMathf::Clamp(up * MOVE_SPEED, -size.y, size.y)},
		QuaternionD::Euler({-up * TILT, sideways * TILT, angles.z})};
}

Player::ControlPose Player::ReadControls(LookMode mode) {
	if (mode == LookMode::Menu_Static_No_Movement || !SensorManager::IsInitialized()) return {};
	const QuaternionD turned = SensorUpdater::CalibratedRotation() * SensorManager::currentGameGyro();
	if (mode == LookMode::Free360) return {{}, turned};
	return Steer(turned.eulerAngles());
}

void Player::DoUpdateTick(float gameTick) {
	PlayerState& player = State();
	if (!HasRig()) return;
	Lerper* path = PathLerper();
	if (!path) {
		Rig().SetLocalPosition({});
		Rig().SetLocalRotation({});
		player.tilt = {};
		return;
	}

	const ControlPose pose = ReadControls(player.lookMode);
	if (player.slowCalibration) SensorUpdater::slowlyCalibrate(gameTick);
	const float smoothness = ConfigPersistent::Saved().GyroSmoothness();
	player.uv = Lerp(player.uv, pose.UV_Pos, smoothness > 0.02f ? 1 - 0.5f * smoothness : 1);
	player.tilt = pose.CTRLOrientation;
	Rig().SetLocalPosition(path->Pos() + path->Rot() * Vec3{player.uv.x, player.uv.y, 0});
	Rig().SetLocalRotation(path->Rot() * player.tilt.Eng());

	SkyboxCreator::UpdateMovement_AlignToCamera();
	SkyboxCreator::UpdateInfiniteScroller();
	SkyboxCreator::UpdateMovement_FakeOffset(path->LastPosOffset());
}

// --- Place and metres

Vec3 Player::Position() { return HasRig() ? Rig().LocalPosition() : Vec3(); }
Quat Player::Orientation() { return HasRig() ? Rig().LocalRotation() : Quat(); }
Vec3D Player::VirtualPosition() { return HasRig() ? instance()->camCtrl->GetVirtualPosition() : Vec3D(); }
Vec2 Player::PlayerUV() { return State().uv; }
Quat Player::OppositeRollOrientation() { return AngleAxis(-State().tilt.eulerAngles().z, Vec3::Forward); }
TunnelSize Player::TunnelDimensions() { return PathLerper()->GetTunnelSize(); }

double Player::PlayerNormMeters() { return PathLerper()->gameMeter_Norm; }
double Player::PlayerRealMeters() { return PlayerNormMeters() + State().passedMeters; }
void Player::SetLevelTotalPreviousBitsSummedMeters(double meters) { State().passedMeters = meters; }

void Player::ReAlign2WorldOrigo(Vec3 offset, double meters) {
	State().passedMeters -= meters;
	if (!HasRig()) return;
	Rig().SetLocalPosition(Position() + offset);
	CameraController::MoveVirtualPosition(offset);
	State().previousPosition += offset;
}

void Player::StoreLastPosition(float lastFrameTick) {
	if (!HasRig()) return;
	PlayerState& player = State();
	const float tick = lastFrameTick == 0 ? DeviceInfo::fFrameTimeForFPS() : lastFrameTick;
	const Vec3 moved = Inverse(GetViewCamTForm()->Rotation()) * (Position() - player.previousPosition);
	player.velocity = Vec3{moved.x, moved.y, 0} / tick;
	player.previousPosition = Position();
	player.previousRotation = Orientation();
}

Vec3 Player::Position_Previous() { return State().previousPosition; }
Quat Player::Orientation_Previous() { return State().previousRotation; }
Vec3 Player::SecondVelocity4Aiming() { return State().velocity; }
