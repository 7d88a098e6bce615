#pragma once

#include "core/containers/Recyclable.h"
#include "engine/base/Math.h"

class Lerper;

// How one bit of the tunnel bends: degrees for each 100 metres, and how many metres the bit is long.
class TurnSetup : public Pooled<TurnSetup> {
public:
	// The difficulty at which the turns of a game are twice as strong.
	static constexpr int MEAN_TURN_DIFFICULTY = 27;

	float pitch = 0, heading = 0, roll = 0;

	float Length() const { return _length; }
	void SetLength(float length); // kept within the lengths that a bit may have
	Vec3 ToEuler() const { return {pitch, heading, roll}; }
	void init(float Pitch, float Heading, float Roll, float BitLength); // the length as it is

	// A length of 0 stands for the usual one.
	static CountedRef<TurnSetup> NewTurnSetup(float pitch, float heading, float roll, float bitLength);
	static CountedRef<TurnSetup> NewTurnSetup(Vec3 PHR, float bitLength);
	static CountedRef<TurnSetup> NewTurn_Straight(float bitLength) { return NewTurnSetup({}, bitLength); }
	static CountedRef<TurnSetup> NewTurn_Right(float heading, float bitLength);
	static CountedRef<TurnSetup> NewTurn_Down(float pitch, float bitLength);
	static CountedRef<TurnSetup> NewTurn_RollCW(float roll, float bitLength);

	// A turn of a level: PHR is drawn from -1..1, `scalePHR` tells how strong each axis may be.
	static CountedRef<TurnSetup> NewGameTurn(Vec3 PHR, Vec3 scalePHR, int difficulty, float bitLength);

	// The turn that leads a path which has climbed or sunk back to the height of the world's origin, and levels it.
	// Also tells how high above that it is.
	static void CalcHeadingPitchRoll2WorldCenter(const Lerper& lrp, Vec3& outEulers, float& outDistance2Origo);

	void recycle() {}

private:
	float _length = 0;
};
