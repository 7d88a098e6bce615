/*
 * Builds pooled turn descriptions for new tunnel bits and works out the turn that leads the path
 * back to the origin's height. The factories end in the NewTurnSetup that takes a vector, which
 * settles the bit length; NewGameTurn first scales and limits the angles.
 */
#include "game/tunnel/TurnSetup.h"

#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/WorldCreator.h"
#include "math/collision/ZELSpace.h"

static float AsBitLength(float length) {
	return Clamp(length, WorldCreator::MinMaxBitLength.x, WorldCreator::MinMaxBitLength.y);
}

void TurnSetup::SetLength(float length) { _length = AsBitLength(length); }

void TurnSetup::init(float Pitch, float Heading, float Roll, float BitLength) {
	pitch = Pitch;
	heading = Heading;
	roll = Roll;
	_length = BitLength;
}

CountedRef<TurnSetup> TurnSetup::NewTurnSetup(Vec3 PHR, float bitLength) {
	TurnSetup* setup = Pool().Get();
	// Only a length of exactly 0 selects the default, which is not clamped; 5 becomes 20 and 150
	// becomes 98.
	setup->init(PHR.x, PHR.y, PHR.z, bitLength == 0 ? WorldCreator::DefaultBitLength() : AsBitLength(bitLength));
	return setup;
}

CountedRef<TurnSetup> TurnSetup::NewTurnSetup(float pitch, float heading, float roll, float bitLength) {
	return NewTurnSetup({pitch, heading, roll}, bitLength);
}

CountedRef<TurnSetup> TurnSetup::NewTurn_Right(float heading, float bitLength) {
	return NewTurnSetup(0, heading, 0, bitLength);
}
CountedRef<TurnSetup> TurnSetup::NewTurn_Down(float pitch, float bitLength) {
	return NewTurnSetup(pitch, 0, 0, bitLength);
}
CountedRef<TurnSetup> TurnSetup::NewTurn_RollCW(float roll, float bitLength) {
	return NewTurnSetup(0, 0, -roll, bitLength);
}

CountedRef<TurnSetup> TurnSetup::NewGameTurn(Vec3 PHR, Vec3 scalePHR, int difficulty, float bitLength) {
	// Difficulty 0 gives strength 1 and 27 gives 2. A pitch of 0.5 with scale 60 then yields 60,
	// which is cut to the limit of 50.
	const float strength = float(difficulty) / MEAN_TURN_DIFFICULTY + 1;
	const Vec3 limit = WorldCreator::MaxTurnAnglesPHR;
	return NewTurnSetup(Min(Max(Scale(PHR, scalePHR) * strength, -limit), limit), bitLength);
}

void TurnSetup::CalcHeadingPitchRoll2WorldCenter(const Lerper& lrp, Vec3& outEulers, float& outDistance2Origo) {
	constexpr float DISTANCE_TO_TARGET = 100;
	// Adding the virtual position in double precision gives the height that the steering below has
	// to undo.
	const Vec3D position = Vec3D(lrp.Pos()) + Player::VirtualPosition();
	outDistance2Origo = float(position.y);

	Vec3 ahead = lrp.Forward();
	ahead.y = 0;
	// A path that runs almost straight up or down has no usable horizontal direction to normalize.
	ahead = ::Length(ahead) <= 0.001f ? Vec3::Forward : Normalized(ahead);
	const Vec3 toTarget = ahead * DISTANCE_TO_TARGET - Vec3{0, float(position.y), 0};

	outEulers = ZELSpace::CalcEulersTowardsPoint({}, toTarget, lrp.Rot());
	outEulers.z = -::ToEuler(lrp.Rot()).z;
	// A roll of 350 degrees would be undone by -350; this turns it into the short way, 10.
	if (outEulers.z < -180) outEulers.z += 360;
}
