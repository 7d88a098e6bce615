#pragma once

#include "game/player/CameraController.h"
#include "maths/QuaternionD.h"
#include "maths/TunnelSize.h"

// The player's ship: a rig that rides on the path of the tunnel. In a game the turning device moves it inside the
// tunnel and tilts its view; behind the menus it flies in the middle.
class Player : public EngBehavior {
	COMPONENT(Player, EngBehavior)

public:
	enum class LookMode { Menu_Static_No_Movement, Play_MoveAroundCalibration, Free360 };
	enum class OrientationStatus { None, Enter_Menu, ShowLazyMovements, Entered_Game };

	static constexpr float Camera_FOV = 65;

	static const Ref<Player>& instance(); // none before its scene is there: he then stands at the origin
	static Camera* GetViewCam();
	static SceneObject* GetViewCamTForm();
	static void SetupCamFov(float near, float far); // the rig's origin lies on the near plane

	static void DoUpdateTick(float gameTick);

	// --- In the game or not
	static void Activate();
	static void Disable();
	static bool IsPlayerAliveAndActive();
	static void setControlMode(LookMode mode);
	static void OnCountdownEvent(OrientationStatus status); // takes the device's pose as straight ahead
	static void InitNewGameControls();                      // by the player's settings

	// --- Speed
	static float CurSpeed() { return CameraController::CurSpeed(); }
	static float TargetSpeed() { return CameraController::TargetSpeed(); }
	static void setSpeedByDuration(float speed, float duration) {
		CameraController::setSpeedByDuration(speed, duration);
	}
	static void setSpeedByChangeSpeed(float speed, float changeSpeedBySecond) {
		CameraController::setSpeedByChangeSpeed(speed, changeSpeedBySecond);
	}
	static void setMinimumSpeed(float speed); // within 0.6 seconds; a faster flight stays as it is

	// --- Place
	static Vec3 Position();
	static Quat Orientation();
	static Vec3 Forward() { return Orientation() * Vec3::Forward; }
	static Vec3 Up() { return Orientation() * Vec3::Up; }
	static Vec3 Right() { return Orientation() * Vec3::Right; }
	static Vec3D VirtualPosition(); // as if the world had never been moved back to the origin
	static Vec2 PlayerUV();         // off the middle of the tunnel
	static Quat OppositeRollOrientation();
	static TunnelSize TunnelDimensions(); // where he is now

	// --- Metres
	static double PlayerNormMeters();
	static double PlayerRealMeters(); // since the level's start
	static void SetLevelTotalPreviousBitsSummedMeters(double meters);
	// The world moves by `offset`; `meters` is minus the length of the bits that were dropped behind the player.
	static void ReAlign2WorldOrigo(Vec3 offset, double meters);

	// --- At the end of the last frame
	static void StoreLastPosition(float lastFrameTick);
	static Vec3 Position_Previous();
	static Quat Orientation_Previous();
	static Vec3 SecondVelocity4Aiming(); // sideways only, in the view's axes

protected:
	void OnWake() override;
	void OnStart() override;

private:
	struct ControlPose {
		Vec2 UV_Pos;
		QuaternionD CTRLOrientation;
	};
	static ControlPose ReadControls(LookMode mode);
	static ControlPose Steer(Vec3 angles);

	Ref<CameraController> camCtrl;
};
