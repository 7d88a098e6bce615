// Self-running animations and switches for scenes and pages. The game's own scenes hold none of them.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/base/Math.h"

#include <string>
#include <vector>

class Text;
class UIEffectPars;

// Spins its object about z, by a tenth of `speed` in degrees per second.
class ZRotator : public Component {
	COMPONENT(ZRotator, Component)
public:
	float speed = 100;

private:
	void OnFrame() override;

	float angle = 0;
};

// Pulses its object's scale, `speed` / 25 times per second.
class PiingPongScaler : public Component {
	COMPONENT(PiingPongScaler, Component)
public:
	float speed = 100;
	Vec2 pingPongRange{0.2f, 4};

private:
	void OnFrame() override;

	float time = 0;
};

// Moves its object back and forth, `speed` / 25 times per second.
class PingPongMover : public Component {
	COMPONENT(PingPongMover, Component)
	void OnFrame() override;

	Vec3 startPosition, endPosition;
	float speed = 100;
	float time = 0;
};

// Tilts its object by the device's rotation speed. That input is always zero, so an authored tilt only eases back.
class GyroTilter : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(GyroTilter, KeshBehavior)
	void OnWake() override;
	void OnLastUpdate() override;

	Vec3 gyroRot;
	float xLimit = 40, yLimit = 40; // degrees
	bool forceGyroAlways = false;   // ignores the saved gyro effects option
	Quat originalRotation;
};

// Removes the glow meshes of the listed effects on a weak device.
class UIQuality : public EngBehavior {
	COMPONENT(UIQuality, EngBehavior)
	void OnWake() override;

	bool autoDestroyComponentAfterInit = true;
	std::vector<Ref<UIEffectPars>> baseEffs;
};

// Holds a version label and the support mail link.
class UIVersionString : public EngBehavior {
	COMPONENT(UIVersionString, EngBehavior)
public:
	static std::string cacheSupportEmailToHACK(); // URL-encoded; empty without a support address

private:
	Ref<Text> labelVersion;
	std::string cacheVersionString, cacheSupportEmailTo;
};
