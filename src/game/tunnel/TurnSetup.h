#pragma once

#include "core/containers/Recyclable.h"
#include "engine/base/Math.h"

class Lerper;

// The curvature of one tunnel bit, in degrees per 100 meters, and its length in meters.
class TurnSetup : public Pooled<TurnSetup> {
public:
	// The difficulty at which the turns of a game are twice as strong.
	static constexpr int MEAN_TURN_DIFFICULTY = 27;

	float pitch = 0, heading = 0, roll = 0;

	float Length() const { return _length; }
	void SetLength(float length); // clamped to the allowed bit lengths
	Vec3 ToEuler() const { return {pitch, heading, roll}; }
	void init(float Pitch, float Heading, float Roll, float BitLength); // does not clamp the length

	// A length of 0 selects the default bit length.
	static CountedRef<TurnSetup> NewTurnSetup(float pitch, float heading, float roll, float bitLength);
	static CountedRef<TurnSetup> NewTurnSetup(Vec3 PHR, float bitLength);
	static CountedRef<TurnSetup> NewTurn_Straight(float bitLength) { return NewTurnSetup({}, bitLength); }
	static CountedRef<TurnSetup> NewTurn_Right(float heading, float bitLength);
	static CountedRef<TurnSetup> NewTurn_Down(float pitch, float bitLength);
	static CountedRef<TurnSetup> NewTurn_RollCW(float roll, float bitLength);

	// A turn for a level. `PHR` (pitch, heading, roll) is in -1..1, `scalePHR` is the strength of each axis.
	static CountedRef<TurnSetup> NewGameTurn(Vec3 PHR, Vec3 scalePHR, int difficulty, float bitLength);

	// The turn that steers the path back to the height of the world origin and levels its roll. Also returns the
	// current height above the origin.
	static void CalcHeadingPitchRoll2WorldCenter(const Lerper& lrp, Vec3& outEulers, float& outDistance2Origo);

	void recycle() {}

private:
	float _length = 0;
};
