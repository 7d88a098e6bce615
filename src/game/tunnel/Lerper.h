#pragma once

#include "core/containers/Listeners.h"
#include "core/containers/Recyclable.h"
#include "math/GameSpline.h"
#include "math/TunnelSize.h"

class WorldBit;

// A cursor that walks the chain of tunnel bits by meters. It can make the tunnel grow, and notifies its listeners when
// it enters a new bit or a new series (the bits of one game mode). Everything that moves with the tunnel rides on one.
class Lerper : public Pooled<Lerper> {
public:
	enum class LerperType { None, Near, Player, Far, Render };
	enum class LerperEvent { Series_Ended, Series_Started, Bit_Ended, Bit_Started };
	enum class StopAtMode { CreateMoreWorld, StopAtAny, StopAtWorldEnd, Ignore_MovingBackwards };

	// The caller releases the lerper with Recycle(); within one scope use TempLerper instead. A lerper made from a type
	// starts at the world's first bit. Auto-aligned lerpers follow floating-origin shifts, so they may outlive a frame.
	static Lerper* NewTempLerper(const Lerper& from);
	static Lerper* NewTempLerper(LerperType type);
	static Lerper* NewAutoAligned(const Lerper& clone);
	static Lerper* NewAutoAligned(LerperType type);

	void CopyTo(Lerper& to) const; // copies the position, not the type or the listeners
	void SetupTo(WorldBit& bit);   // moves to the start of the bit; gameMeter_Norm is unchanged

	// --- Position
	LerperType lerperType = LerperType::None;
	GameSplinePoint point, prevPoint; // now, and before the last step
	WorldBit* currentBit = nullptr;
	float bitLerp = 0;        // 0 at the bit's start, 1 at its end
	float gameMeter_Norm = 0; // only differences are meaningful: an origin shift rebases it

	Vec3 Pos() const { return point.pos; }
	Quat Rot() const { return point.rot(); }
	Quat RotInv() const { return point.rotinv; }
	Vec3 Forward() const { return point.forward; }
	Vec3 Right() const { return point.right; }
	Vec3 Up() const { return point.up; }
	TunnelSize GetTunnelSize() const;
	Vec3 LastPosOffset(); // previous position minus current; reading it clears it until the next step

	float MeterInBit() const;
	float ExactMeter() const; // gameMeter_Norm without the error that builds up as steps are summed
	float GetDistance2LerperInMeters(const Lerper& l) const; // positive when this one is ahead
	float Distance2Player() const;
	double GetRealMeters_WRONG() const; // the player's meters minus this lerper's lead (the sign is inverted)
	bool IsFutureOf(const Lerper& other) const;
	bool IsPointBehindLerper(Vec3 p) const { return Dot(Forward(), p - Pos()) <= 0; }
	float AskMeterSizeAt(float meters, float lerp) const; // converts meters into a bitLerp difference

	// --- Stepping; negative distances go backwards
	void StepAndCreateMore(float meters) { doStep(meters, StopAtMode::CreateMoreWorld, 1); }
	void StepAndStopAtOverShoot(float meters, float stopLerp) { doStep(meters, StopAtMode::StopAtAny, stopLerp); }
	void StepInGameArea(float meters, bool& worldBitDestroyed); // sets the flag at the end of the last bit
	// A step of 0 still raises pending events.
	void doStep(float meters, StopAtMode mode, float stopLerp);
	void evaluateMe();

	Listeners<Lerper&, LerperEvent, WorldBit&> listeners;

	// The summed steps drift slightly from the spline's arc length. The error measured at a bit boundary is corrected
	// gradually over the following steps.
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

// A pooled lerper that is released at the end of its scope, also when an exception leaves it.
class TempLerper {
public:
	explicit TempLerper(const Lerper& from) : lerper_(Lerper::NewTempLerper(from)) {}
	explicit TempLerper(Lerper::LerperType type) : lerper_(Lerper::NewTempLerper(type)) {}
	TempLerper(const TempLerper&) = delete;
	TempLerper& operator=(const TempLerper&) = delete;
	~TempLerper() { lerper_->Recycle(); }

	Lerper& operator*() const { return *lerper_; }
	Lerper* operator->() const { return lerper_; }

private:
	Lerper* const lerper_;
};
