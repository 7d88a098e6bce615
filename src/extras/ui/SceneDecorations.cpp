#include "extras/ui/SceneDecorations.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/Tick.h"
#include "engine/canvas/Text.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "math/Lerpers.h"
#include "math/ZELMathf.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/services/Open.h"
#include "ui/graphics/UIEffectPars.h"

DESCRIBE(ZRotator, (speed), ())
DESCRIBE(PiingPongScaler, (speed, pingPongRange), ())
DESCRIBE(PingPongMover, (startPosition, endPosition, speed), ())
DESCRIBE(GyroTilter, (gyroRot, xLimit, yLimit, forceGyroAlways), ())
DESCRIBE(UIQuality, (autoDestroyComponentAfterInit, baseEffs), ())
DESCRIBE(UIVersionString, (labelVersion, cacheVersionString, cacheSupportEmailTo), ())

// Advances the phase and returns its triangle wave.
static float StepPingPong(float& time, float speed) {
	time = ZELMathf::Mod(time + Clock::Delta() * speed * 0.04f, 1.0f);
	return Lerpers::PingPong(time, 1);
}

void ZRotator::OnFrame() {
	angle = ZELMathf::Mod(angle + Clock::Delta() * speed * 0.1f, 360.0f);
	Owner().SetLocalRotation(Euler({0, 0, angle}));
}

void PiingPongScaler::OnFrame() {
	Owner().SetLocalScale(Vec3::One * Lerp(pingPongRange.x, pingPongRange.y, StepPingPong(time, speed)));
}

void PingPongMover::OnFrame() { Owner().SetLocalPosition(Lerp(startPosition, endPosition, StepPingPong(time, speed))); }

void GyroTilter::OnWake() {
	KeshBehavior::OnWake();
	originalRotation = Owner().LocalRotation();
}

void GyroTilter::OnLastUpdate() {
	constexpr float gyroSpeedRestore = 1, gyroRotationStrength = 2;
	if (!forceGyroAlways && !ConfigPersistent::Saved().GyroEffects()) {
		Owner().SetLocalRotation({});
		return;
	}
	gyroRot = Lerp(gyroRot, Vec3{}, gyroSpeedRestore * Tick::deltaTimeUnscaled());
	const Vec3 tilt = gyroRot * gyroRotationStrength;
	Owner().SetLocalRotation(originalRotation *
							 Euler({Clamp(tilt.x, -xLimit, xLimit), Clamp(tilt.y, -yLimit, yLimit), 0}));
}

void UIQuality::OnWake() {
	EngBehavior::OnWake();
	if (!DeviceInfo::isHighQualityGUI())
		for (const Ref<UIEffectPars>& effect : baseEffs)
			if (Alive(effect)) effect->destroyAndDisableGlowMesh();
	if (autoDestroyComponentAfterInit) Destroy(*this);
}

std::string UIVersionString::cacheSupportEmailToHACK() { return Open::Address("support"); }
