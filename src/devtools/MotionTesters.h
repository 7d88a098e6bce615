// Components that keep a test object moving.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/render/Camera.h"

// Spins its object in real time.
class debug_SimpleRotator : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(debug_SimpleRotator, KeshBehavior)

public:
	Vec3 angles{1.13f, 2.2f, 2.89f}; // tens of degrees per second

private:
	void OnUpdate() override;
	virtual float Delta() const;
};

// Spins its object in game time: only while a game runs and isn't paused.
class debugGamePauseRotator : public debug_SimpleRotator {
	COMPONENT(debugGamePauseRotator, debug_SimpleRotator)
	float Delta() const override;
};

// Swings its object left and right.
class CameraSway : public EngBehavior {
	COMPONENT(CameraSway, EngBehavior)

public:
	float speed = 5;      // radians per second
	float magnitude = 50; // degrees

private:
	void OnStart() override;
	void OnFrame() override;

	float t = 0;
	Quat origRot;
};

// Slides or rocks a button's background. Each starts at a random phase, so that neighbors don't move in step.
class debug_ButtonBackgroundScroller : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(debug_ButtonBackgroundScroller, KeshBehavior)

public:
	enum class WaveMode { Horizontal, Vertical, Rotating }; // Vertical doesn't move

	float magnitude = 28; // local units or degrees
	float speed = 0.6f;   // radians per second
	WaveMode waveMode = WaveMode::Horizontal;

private:
	void OnStart() override;
	void OnUpdate() override;

	Vec3 origPos;
	Quat origRot;
	float randomPhase = 0, tim = 0;
};

// Sweeps its object through a camera's frustum and, with the default ranges, past its edges.
class debug_ViewportPingPong : public EngBehavior {
	COMPONENT(debug_ViewportPingPong, EngBehavior)

public:
	enum class PingPongMode { SmoothAtEdges, SmoothAtCenter };

	Ref<Camera> refCamera;
	// Viewport coordinates; for z, 0 = the near plane and 1 = the far plane.
	Vec2 horizontalRange{-0.5f, 1.5f};
	Vec2 verticalRange{-0.5f, 1.5f};
	Vec2 zRange{0.03f, 0.5f};
	// Radians per second.
	float horzSpeed = 0.8f;
	float vertSpeed = 0.7f;
	float zSpeed = 0.4f;

	// Not read.
	PingPongMode pingPongMode = PingPongMode::SmoothAtEdges;
	float zDistanceInCameraRange = 0;

private:
	void OnFrame() override;

	float timer = 0;
};
