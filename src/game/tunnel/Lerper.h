#pragma once

#include "core/containers/Listeners.h"
#include "core/containers/Recyclable.h"
#include "maths/GameSpline.h"
#include "maths/TunnelSize.h"

class WorldBit;

// A cursor that walks the chain of tunnel bits by metres. It can make the tunnel grow, and tells its listeners when it
// enters another bit, or the first bit of another game mode. All that flies with the tunnel rides on one.
class Lerper : public Pooled<Lerper> {
public:
	enum class LerperType { None, Near, Player, Far, Render };
	enum class LerperEvent { Series_Ended, Series_Started, Bit_Ended, Bit_Started };
	enum class StopAtMode { CreateMoreWorld, StopAtAny, StopAtWorldEnd, Ignore_MovingBackwards };

	// Whoever takes one gives it back by Recycle(). Those made by type stand at the start of the world's first bit. The
	// auto-aligned ones move along when the world is moved back to the origin: for all that outlives a frame.
	static Lerper* NewTempLerper(const Lerper& from);
	static Lerper* NewTempLerper(LerperType type);
	static Lerper* NewAutoAligned(const Lerper& clone);
	static Lerper* NewAutoAligned(LerperType type);

	void CopyTo(Lerper& to) const; // the place only
	void SetupTo(WorldBit& bit);   // to its start; the metres stay

	// --- Where it is
	LerperType lerperType = LerperType::None;
	GameSplinePoint point, prevPoint; // now, and before the last step
	WorldBit* currentBit = nullptr;
	float bitLerp = 0;        // 0 at the bit's start, 1 at its end
	float gameMeter_Norm = 0; // only differences mean something: the count is set back with the world

	Vec3 Pos() const { return point.pos; }
	Quat Rot() const { return point.rot(); }
	Quat RotInv() const { return point.rotinv; }
	Vec3 Forward() const { return point.forward; }
	Vec3 Right() const { return point.right; }
	Vec3 Up() const { return point.up; }
	TunnelSize GetTunnelSize() const;
	Vec3 LastPosOffset(); // back over the last step; zero when asked again before the next

	float MeterInBit() const;
	float GetDistance2LerperInMeters(const Lerper& l) const; // positive when this one is ahead
	float Distance2Player() const;
	double GetRealMeters_WRONG() const; // as far behind the player's metres as this one is ahead of him
	bool IsFutureOf(const Lerper& other) const;
	bool IsPointBehindLerper(Vec3 p) const { return Dot(Forward(), p - Pos()) <= 0; }
	float AskMeterSizeAt(float meters, float lerp) const; // as a part of the bit

	// --- Walking, also backwards
	void StepAndCreateMore(float meters) { doStep(meters, StopAtMode::CreateMoreWorld, 1); }
	void StepAndStopAtOverShoot(float meters, float stopLerp) { doStep(meters, StopAtMode::StopAtAny, stopLerp); }
	void StepInGameArea(float meters, bool& worldBitDestroyed); // true at the end of the world
	// A step of 0 still raises the events that are due.
	void doStep(float meters, StopAtMode mode, float stopLerp);
	void evaluateMe();

	Listeners<Lerper&, LerperEvent, WorldBit&> listeners;

	// The metres walked and the curve's own length drift apart a little. What a change of bits shows of that is taken
	// back in small parts over the next steps.
	void FixDriftingSize(float overFlow);
	void FixDriftingOffset();

	static void ReAlignAllLerpersAndMeters(Vec3 posOffset, float meterOffset);

	void recycle();

private:
	void Walk(float meters, StopAtMode mode, float stopLerp);
	void RaiseEvents(WorldBit* before);

	bool imAutoAligned = false;
	WorldBit* prevBit = nullptr;
	Vec3 _lastPosOffset;
	float offsetMeterSizePerUpdate = 0;
	int offsetMeterTimer = 0;
};
