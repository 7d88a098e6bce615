#pragma once

#include "engine/base/Math.h"
#include "support/GameWorld.h"

class LevelObjectBase;

// A running game in which the ship stands still in an empty tunnel, for tests and sheets that place their own targets
// and fire at them with the mouse buttons.
class ShootingRange {
public:
	enum Hand { Left, Right };

	explicit ShootingRange(GameWorld& world);
	~ShootingRange();

	// Buys both weapons at that level and arms the hands as the start of a game does.
	void Arm(std::string_view left, std::string_view right, int level = 1);
	// A motionless object whose target point lies at `offset` in the ship's axes.
	static LevelObjectBase& Place(Vec3 offset, int health, std::string_view name = "practice");

	void Press(Hand hand) { SetButton(hand, true); }
	void Release(Hand hand) { SetButton(hand, false); }
	void Step(int frames = 1) { world_.Engine().Step(frames); }
	// Steps until the condition holds and returns the seconds that took; fails the test after 15 seconds.
	float SecondsUntil(const std::function<bool()>& holds);

private:
	void SetButton(Hand hand, bool down); // steps the frame that delivers it

	GameWorld& world_;
};
