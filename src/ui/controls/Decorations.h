// Small animations that pages are decorated with. They run in real time and need no caller.
#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/RectTransform.h"

// Swings a rectangle sideways, with a rest between two swings.
class UIBouncer : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(UIBouncer, KeshBehavior)
public:
	enum class BounceDirection { Centered, ToLeft, ToRight };

	void OnUpdate() override;

	Ref<RectTransform> myTform; // null: its own
	BounceDirection bounceDirection = BounceDirection::Centered;
	bool mirroredTime = false;
	float bounceFrequency2 = 1;        // swings per second
	float bounceAmount2 = 3;           // amplitude in canvas units
	float delayBetweenBounces2 = 0.3f; // seconds

protected:
	void OnStart() override;

private:
	enum class BounceMode { Delay, Bounce };

	float Offset() const;

	Vec2 origPosition;
	float bounceTimer01 = 0, delayTimer = 0;
	BounceMode currentMode = BounceMode::Bounce;
};

// Turns its object as a gear, and a second gear that meshes with it.
class GUI_GearRotator : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(GUI_GearRotator, KeshBehavior)
public:
	void OnUpdate() override;

	float speed = 100; // degrees per second, at the target frame rate
	Ref<RectTransform> linkedGear;
	int myTeethCount = 1, linkedTeethCount = 1;
	float linkedAngleOffset = 0;

private:
	float angle = 0;
};

// Spins its object in the screen plane.
class GUI_ZRotator : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(GUI_ZRotator, KeshBehavior)
public:
	void OnUpdate() override;

	float speed = 100; // degrees per second, at the target frame rate

private:
	float angle = 0;
};
