#include "devtools/MotionTesters.h"

#include "core/runtime/Tick.h"
#include "engine/base/Random.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "math/ZELMathf.h"

DESCRIBE(debug_SimpleRotator, (angles), ())
DESCRIBE(debugGamePauseRotator, (), ())
DESCRIBE(CameraSway, (speed, magnitude), ())
DESCRIBE(debug_ButtonBackgroundScroller, (magnitude, speed, waveMode), ())
DESCRIBE(debug_ViewportPingPong,
		 (refCamera, horizontalRange, verticalRange, zRange, horzSpeed, vertSpeed, zSpeed, pingPongMode,
		  zDistanceInCameraRange),
		 ())

void debug_SimpleRotator::OnUpdate() {
	Owner().SetLocalRotation(Normalized(Owner().LocalRotation() * Euler(angles * (10 * Delta()))));
}

float debug_SimpleRotator::Delta() const { return Tick::deltaTimeUnscaled(); }
float debugGamePauseRotator::Delta() const { return Tick::fDeltaGameTick(); }

void CameraSway::OnStart() { origRot = Owner().LocalRotation(); }

void CameraSway::OnFrame() {
	t += Tick::deltaTimeUnscaled();
	Owner().SetLocalRotation(origRot * Euler({0, Sin(t * speed) * magnitude, 0}));
}

void debug_ButtonBackgroundScroller::OnStart() {
	origPos = Owner().LocalPosition();
	origRot = Owner().LocalRotation();
	randomPhase = Random::Range(0.0f, 1000.0f);
}

void debug_ButtonBackgroundScroller::OnUpdate() {
	tim += Tick::deltaTimeUnscaled();
	const float offset = Cos((tim + randomPhase) * speed) * magnitude;
	if (waveMode == WaveMode::Horizontal) Owner().SetLocalPosition(origPos + Vec3{offset, 0, 0});
	if (waveMode == WaveMode::Rotating) Owner().SetLocalRotation(origRot * Euler({0, 0, offset}));
}

void debug_ViewportPingPong::OnFrame() {
	constexpr float PLANE_MARGIN = 0.1f;
	timer += Clock::Delta();
	const auto swing = [&](float speed, Vec2 range) { return ZELMathf::CosRanged(timer * speed, range.x, range.y); };
	const float depth =
		Lerp(refCamera->nearPlane + PLANE_MARGIN, refCamera->farPlane - PLANE_MARGIN, swing(zSpeed, zRange));
	Owner().SetPosition(
		refCamera->FromViewport({swing(horzSpeed, horizontalRange), swing(vertSpeed, verticalRange), depth}));
}
