#pragma once

#include "game/player/CameraController.h"
#include "math/TunnelSize.h"
#include "math/Vec3D.h"

#include <string_view>

class Lerper;
class LevelObjectBase;
class PlayerWeapon;

// The player's ship: a camera rig that rides the tunnel's path. In a game, tilting the device moves it across the
// tunnel and tilts the view; behind the menus it flies along the center line. It has a small hit box around the
// camera's near plane and holds a weapon in each of two hands.
class Player : public EngBehavior {
	COMPONENT(Player, EngBehavior)

public:
	enum class LookMode { Menu_Static_No_Movement, Play_MoveAroundCalibration, Free360 };
	enum class OrientationStatus { None, Enter_Menu, ShowLazyMovements, Entered_Game };

	static constexpr float Camera_FOV = 65;
	static constexpr float MaxWeaponFocusDistance = 50;

	// Null until the game scene is loaded; the queries below then answer for a ship at the origin.
	static const Ref<Player>& instance();
	static Camera* GetViewCam();
	static SceneObject* GetViewCamTForm();
	// Puts the rig's origin on the near plane and fits the hit box to that plane.
	static void SetupCamFov(float near, float far);

	// Steers, places the rig on the path, and moves crosshairs and skybox along.
	static void DoUpdateTick(float gameTick);

	// --- Control
	static void Activate();
	static void Disable();
	static bool IsPlayerAliveAndActive();
	static bool IsHeldByBoss(); // stands still in front of a boss, until it is beaten
	static void setControlMode(LookMode mode);
	static void OnCountdownEvent(OrientationStatus status);
	static void OnResetOrientation();  // the device's current pose becomes straight ahead
	static void InitNewGameControls(); // applies the saved steering range and flips
	static Vec2 SteeringReach(); // the device angles at which the ship meets the side walls, and the roof or floor

	// --- Speed
	static float CurSpeed() { return CameraController::CurSpeed(); }
	static float TargetSpeed() { return CameraController::TargetSpeed(); }
	static void setSpeedByDuration(float speed, float duration) {
		CameraController::setSpeedByDuration(speed, duration);
	}
	static void setSpeedByChangeSpeed(float speed, float changeSpeedBySecond) {
		CameraController::setSpeedByChangeSpeed(speed, changeSpeedBySecond);
	}
	static void setMinimumSpeed(float speed); // reached within 0.6 seconds; never slows down

	// --- Pose
	static Vec3 Position();
	static Quat Orientation();
	static Vec3 Forward() { return Orientation() * Vec3::Forward; }
	static Vec3 Up() { return Orientation() * Vec3::Up; }
	static Vec3 Right() { return Orientation() * Vec3::Right; }
	static Vec3 PositionTarget4Enemy() { return Position() + Forward(); }
	static Vec3D VirtualPosition();        // as if the world origin had never been shifted
	static Vec2 PlayerUV();                // offset from the center line, in world units
	static Quat OppositeRollOrientation(); // keeps HUD icons upright

	// --- Progress along the tunnel
	static Lerper* PathLerper(); // null without a world; the other queries here need one
	static TunnelSize TunnelDimensions();
	static double PlayerNormMeters();
	static double PlayerRealMeters(); // since the start of the level
	static double PlayerBitMeters();  // since the start of the current bit
	static void SetLevelTotalPreviousBitsSummedMeters(double meters);
	// The world shifts by `offset`; `meters` is minus the length of the bits dropped behind the player.
	static void ReAlign2WorldOrigo(Vec3 offset, double meters);

	// --- The pose at the end of the last frame
	static void StoreLastPosition(float lastFrameTick); // 0 stands for the nominal frame time
	static Vec3 Position_Previous();
	static Quat Orientation_Previous();
	static Mat4 PreviousMatrix() { return Trs(Position_Previous(), Orientation_Previous(), Vec3::One); }
	// The last frame's steering movement in view axes, without depth: per frame and per second.
	static Vec3 TickVelocity4Aiming();
	static Vec3 SecondVelocity4Aiming();

	// --- Collision
	static constexpr float PlayerCollisionRadius = 0.7f;
	static constexpr float PlayerCollisionRadiusSqr() { return PlayerCollisionRadius * PlayerCollisionRadius; }
	static constexpr float PlayerCollectibleRadiusSqr() { return 0.9f * 0.9f; }
	static Vec2 PlayerLocalCollisionRegion(); // half the width and height of the near plane
	static float PlayerLocal2NearPlane();     // the near plane's depth in the rig
	static Vec3 PlayerCollisionCenter();
	static Vec3 PlayerCollisionForward() { return Forward(); }
	// The segment that the ship's nose has swept since the last frame.
	static void PositionsCollision(Vec3& prev, Vec3& now);
	static Vec3 Object2PlayerLocalSpace(const LevelObjectBase& obj);
	// Tests a world-space segment against the hit box. A hit flashes the screen and costs one shield point.
	static bool IsProjectileHit(Vec3 projLastFramePos_W, Vec3 curFramePos_W);

	// --- Weapon hands: 0 is the left, 1 the right
	// A locked weapon leaves its hand empty, and so does a right weapon that equals the left one.
	static void SetupWeapons(std::string_view left, std::string_view right);
	static PlayerWeapon& GetWeaponByHandIndex(int index); // the null weapon for an empty hand
	static bool HasWeapons();
	// False for an empty hand, and for a press while the player is inactive.
	static bool OnClickWeaponHand(bool pressDown, int hand);
	static void DoWeaponsTick(float gameTick);
	static void RechargeOnGameStartUsingAllCurrentBonuses();
	static void RefillWeaponsFromInGameCollectible();
	static void ForceKillAllWeaponEffects();

protected:
	void OnWake() override;
	void OnStart() override;

private:
	static void FitHitBox(const Camera& camera);
	static void RealignHistory(Vec3 offset);

	Ref<CameraController> camCtrl;
};
