#include "game/player/Player.h"

#include "engine/base/PerApp.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "game/modes/Logic_Base.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "game/weapons/PlayerWeapon.h"
#include "input/SensorManager.h"
#include "input/SensorUpdater.h"
#include "math/QuaternionD.h"
#include "persistence/ConfigPersistent.h"
#include "ui/hud/HUDController.h"
#include "visuals/lasers/VolumeLaserManager.h"
#include "visuals/world/SkyboxCreator.h"

DESCRIBE(Player, (camCtrl), ())

namespace {
constexpr float angleMaxMove = 40;    // degrees of device tilt that give full deflection
constexpr float moveSpeed = 10;       // offset from the center line at full deflection
constexpr float rotationStrength = 5; // degrees of view tilt at full deflection

// The ship's pose relative to the path.
struct ControlPositions {
	Vec2 UV_Pos;
	QuaternionD CTRLOrientation;
};

// How far the ship follows the device, and the direct crosshair the ship's offset. Negative on a flipped axis.
struct Controls {
	Vec2 steeringGain{1, 1};
	Vec2 hairSpeedSmall{0.17f, 0.17f};
};

struct PlayerState {
	Ref<Player> instance;
	bool isAlive = false;
	Player::LookMode currentLookMode = Player::LookMode::Menu_Static_No_Movement;
	bool slowCalibration = false; // during the countdown, "straight ahead" slowly follows the device

	Controls inFlight, heldByBoss;
	float held01 = 0; // fades from the one to the other
	ControlPositions pose;

	double levelTotalPreviousBitsSummedMeters = 0; // of the bits dropped since the start of the level
};

PlayerState& State() { return PerApp<PlayerState>(); }
SceneObject& Rig() { return State().instance->Owner(); }
bool HasRig() { return Alive(State().instance); }

Controls CurrentControls() {
	const PlayerState& player = State();
	return {Lerp(player.inFlight.steeringGain, player.heldByBoss.steeringGain, player.held01),
			Lerp(player.inFlight.hairSpeedSmall, player.heldByBoss.hairSpeedSmall, player.held01)};
}

void SetActive(bool active) {
	if (State().isAlive == active) return;
	State().isAlive = active;
	Player::setControlMode(active ? Player::LookMode::Play_MoveAroundCalibration
								  : Player::LookMode::Menu_Static_No_Movement);
}

// From an Euler angle in 0..360 to -1..1.
float Deflection(float degrees) {
	return Clamp(degrees > 180 ? degrees - 360 : degrees, -angleMaxMove, angleMaxMove) / angleMaxMove;
}

// The device's x angle steers sideways and its y angle vertically. Its roll passes into the view unclamped.
ControlPositions calcPlayerUVPosition(Vec3 angles) {
	const Vec2 gain = CurrentControls().steeringGain;
	const Vec2 steering{Deflection(angles.x) * gain.x, Deflection(angles.y) * gain.y};
	const Vec2 offset = steering * moveSpeed;
	const Vec2 size = Player::TunnelDimensions().wh;

	const bool isFarOutside = std::abs(offset.x) > 1.2f * size.x && std::abs(offset.y) > 1.2f * size.y;
	if (isFarOutside && State().isAlive && GameManager::IsGameRunningOrStarting()) GameManager::ErrorControls();

	return {{-Clamp(offset.x, -size.x, size.x), -Clamp(offset.y, -size.y, size.y)},
			QuaternionD::Euler({-steering.y * rotationStrength, steering.x * rotationStrength, angles.z})};
}

ControlPositions ReadControls(Player::LookMode mode) {
	if (mode == Player::LookMode::Menu_Static_No_Movement) return {};
	if (!SensorManager::IsInitialized())
		return {{}, mode == Player::LookMode::Free360 ? SensorUpdater::CalibratedRotation() : QuaternionD()};
	const QuaternionD device = SensorUpdater::CalibratedRotation() * SensorManager::currentGameGyro();
	if (mode == Player::LookMode::Free360) return {{}, device};
	return calcPlayerUVPosition(device.eulerAngles());
}

void Steer(float gameTick) {
	constexpr float HELD_FADE_SECONDS = 1;
	PlayerState& player = State();
	player.held01 = Clamp01(player.held01 + (Player::IsHeldByBoss() ? gameTick : -gameTick) / HELD_FADE_SECONDS);
	const ControlPositions target = ReadControls(player.currentLookMode);
	if (player.slowCalibration) SensorUpdater::slowlyCalibrate(gameTick);
	const float smoothness = ConfigPersistent::Saved().GyroSmoothness();
	const float blend = smoothness > 0.02f ? 1 - Pow(0.5f * smoothness, 60 * gameTick) : 1;
	player.pose = {Lerp(player.pose.UV_Pos, target.UV_Pos, blend), target.CTRLOrientation};
}

void PlaceRig(Vec3 position, Quat rotation) {
	Rig().SetLocalPosition(position);
	Rig().SetLocalRotation(rotation);
}

// The direct crosshair follows the ship's offset; the nose crosshair stays in the middle of the screen.
void PlaceCrosshairs() {
	constexpr float tinyOffset = 0.01f;
	const Vec2 uv = State().pose.UV_Pos;
	const Vec2 scale = CurrentControls().hairSpeedSmall;
	const float depth = Player::GetViewCam()->nearPlane + tinyOffset;
	HUDController::UpdateCrosshair({uv.x * scale.x, uv.y * scale.y, depth}, {0, 0, depth});
}
} // namespace

const Ref<Player>& Player::instance() { return State().instance; }

void Player::OnWake() {
	State().instance = this;
	VolumeLaserManager::SetProjectionCamera(GetViewCam());
}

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
	FitHitBox(*camera);
}

void Player::DoUpdateTick(float gameTick) {
	if (!HasRig()) return;
	ControlPositions& pose = State().pose;
	Lerper* path = PathLerper();
	if (!path) {
		pose.CTRLOrientation = {};
		PlaceRig({}, {});
		PlaceCrosshairs();
		return;
	}

	Steer(gameTick);
	PlaceRig(path->Pos() + path->Rot() * Vec3{pose.UV_Pos.x, pose.UV_Pos.y, 0},
			 path->Rot() * pose.CTRLOrientation.Eng());
	PlaceCrosshairs();

	SkyboxCreator::UpdateMovement_AlignToCamera();
	SkyboxCreator::UpdateInfiniteScroller();
	SkyboxCreator::UpdateMovement_FakeOffset(path->LastPosOffset());
}

// --- Control

void Player::Activate() { SetActive(true); }
void Player::Disable() { SetActive(false); }
bool Player::IsPlayerAliveAndActive() { return State().isAlive; }

bool Player::IsHeldByBoss() {
	return Logic_Base::curLevelState() == Logic_Base::BossMode::BossBattle && TargetSpeed() == 0;
}

void Player::setControlMode(LookMode mode) {
	State().currentLookMode = mode;
	StoreLastPosition(0);
}

void Player::OnCountdownEvent(OrientationStatus status) {
	const bool isCountingDown = status == OrientationStatus::ShowLazyMovements;
	State().slowCalibration = isCountingDown;
	if (isCountingDown || status == OrientationStatus::Entered_Game) OnResetOrientation();
	if (isCountingDown) setControlMode(LookMode::Play_MoveAroundCalibration);
}

void Player::OnResetOrientation() { SensorUpdater::OnResetGameOrientation(); }

void Player::InitNewGameControls() {
	constexpr float CROSSHAIR_SPEED = 0.13f;
	const ConfigPersistentData& saved = ConfigPersistent::Saved();
	const auto sign = [](bool flipX, bool flipY) { return Vec2{flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f}; };
	const auto gainOf = [](float movementRange) { return 0.7f + 0.7f * movementRange; };
	const Vec2 movement = sign(saved.GyroFlipMovementX(), saved.GyroFlipMovementY());
	const Vec2 targeting = sign(saved.GyroFlipTargetingX(), saved.GyroFlipTargetingY());
	const float gain = gainOf(saved.GyroMovementRange());
	State().inFlight = {movement * gain, targeting * (gain * CROSSHAIR_SPEED)};

	// A boss has targets near the walls, and the ship can't fly on to get at them from another angle. So the crosshair
	// always leads the ship there, and both reach at least as far as with the default range.
	const float gainAtBoss = std::max(gain, gainOf(ConfigPersistentData::DEFAULT_MOVEMENT_RANGE));
	State().heldByBoss = {movement * gainAtBoss, Vec2{1, 1} * (gainAtBoss * CROSSHAIR_SPEED)};

	// Mice report 400 to 3200 counts per inch. Together with the gain, two slots of the slider even out a factor of 2.
	Input::SetMouseSpeed(Pow(16, saved.GyroMovementRange() - ConfigPersistentData::DEFAULT_MOVEMENT_RANGE));
}

Vec2 Player::SteeringReach() {
	const auto reach = [](float halfSize, float gain) {
		return angleMaxMove * Clamp01(halfSize / (moveSpeed * std::abs(gain)));
	};
	const Vec2 size = TunnelDimensions().wh;
	const Vec2 gain = CurrentControls().steeringGain;
	return {reach(size.x, gain.x), reach(size.y, gain.y)};
}

void Player::setMinimumSpeed(float speed) {
	if (speed >= CurSpeed()) setSpeedByDuration(speed, 0.6f);
}

// --- Pose

Vec3 Player::Position() { return HasRig() ? Rig().LocalPosition() : Vec3(); }
Quat Player::Orientation() { return HasRig() ? Rig().LocalRotation() : Quat(); }
Vec3D Player::VirtualPosition() { return HasRig() ? instance()->camCtrl->GetVirtualPosition() : Vec3D(); }
Vec2 Player::PlayerUV() { return State().pose.UV_Pos; }

Quat Player::OppositeRollOrientation() {
	return AngleAxis(-State().pose.CTRLOrientation.eulerAngles().z, Vec3::Forward);
}

// --- Progress along the tunnel

Lerper* Player::PathLerper() {
	const World* world = WorldCreator::world();
	return world ? world->PlayerLerper() : nullptr;
}

TunnelSize Player::TunnelDimensions() { return PathLerper()->GetTunnelSize(); }
double Player::PlayerNormMeters() { return PathLerper()->gameMeter_Norm; }
double Player::PlayerRealMeters() { return PlayerNormMeters() + State().levelTotalPreviousBitsSummedMeters; }
double Player::PlayerBitMeters() { return PathLerper()->MeterInBit(); }

void Player::SetLevelTotalPreviousBitsSummedMeters(double meters) {
	State().levelTotalPreviousBitsSummedMeters = meters;
}

void Player::ReAlign2WorldOrigo(Vec3 offset, double meters) {
	State().levelTotalPreviousBitsSummedMeters -= meters;
	if (!HasRig()) return;
	Rig().SetLocalPosition(Position() + offset);
	CameraController::MoveVirtualPosition(offset);
	RealignHistory(offset);
	for (const int hand : {0, 1}) GetWeaponByHandIndex(hand).onWorldRealign(offset);
}
