/*
 * Moves a cursor along the linked tunnel bits, holding its place as a bit and a fraction of it.
 * doStep() lets Walk() cross the bit boundaries and refresh the point, then compares the bit with
 * the one after the previous step and raises the events. Auto-aligned lerpers stay in a shared
 * list until they are recycled, so that a shift of the origin reaches them. Creating a lerper from
 * a type needs a world that already has a bit.
 */
#include "game/tunnel/Lerper.h"

#include "core/containers/DictionaryList.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"

namespace {
struct RealignableLerpers {
	DictionaryList<Lerper*> all;
};
} // namespace

constexpr int DRIFT_STEPS = 60;

Lerper* Lerper::NewTempLerper(const Lerper& from) {
	Lerper* lerper = Pool().Get();
	from.CopyTo(*lerper);
	return lerper;
}

Lerper* Lerper::NewTempLerper(LerperType type) {
	Lerper* lerper = Pool().Get();
	lerper->lerperType = type;
	// prevBit is still null here, so the first doStep(), even one of 0, reports the start of the
	// series and of the bit to any listeners.
	lerper->SetupTo(*WorldCreator::world()->Bits().front());
	return lerper;
}

static Lerper* Align(Lerper* lerper) {
	PerApp<RealignableLerpers>().all.Add(lerper);
	return lerper;
}

Lerper* Lerper::NewAutoAligned(const Lerper& clone) {
	Lerper* lerper = Align(NewTempLerper(clone));
	lerper->imAutoAligned = true;
	return lerper;
}

Lerper* Lerper::NewAutoAligned(LerperType type) {
	Lerper* lerper = Align(NewTempLerper(type));
	lerper->imAutoAligned = true;
	return lerper;
}

void Lerper::recycle() {
	// Without this, later origin shifts would still move the lerper while it lies in the pool or
	// serves someone else.
	if (imAutoAligned) PerApp<RealignableLerpers>().all.Remove(this);
	imAutoAligned = false;
	listeners = {};
	lerperType = LerperType::None;
	point = prevPoint = {};
	currentBit = prevBit = nullptr;
	bitLerp = gameMeter_Norm = 0;
	_lastPosOffset = {};
	offsetMeterSizePerUpdate = 0;
	offsetMeterTimer = 0;
}

void Lerper::CopyTo(Lerper& to) const {
	to.bitLerp = bitLerp;
	to.currentBit = currentBit;
	to.prevBit = prevBit;
	to.gameMeter_Norm = gameMeter_Norm;
	to.point = point;
	to.prevPoint = prevPoint;
	to._lastPosOffset = _lastPosOffset;
}

void Lerper::SetupTo(WorldBit& bit) {
	// Sets no position: point.pos keeps its value until evaluateMe() or a step other than 0
	// computes it.
	point.SetRot(Quat());
	currentBit = &bit;
	bitLerp = 0;
}

TunnelSize Lerper::GetTunnelSize() const { return currentBit->bitDimensions; }

Vec3 Lerper::LastPosOffset() { return std::exchange(_lastPosOffset, {}); }

float Lerper::MeterInBit() const { return bitLerp * currentBit->LengthGameMeters(); }

float Lerper::ExactMeter() const { return currentBit->startMeters_Norm + MeterInBit(); }

float Lerper::GetDistance2LerperInMeters(const Lerper& l) const {
	// The starts are subtracted first, so within one bit they cancel exactly, however large they
	// are.
	return (currentBit->startMeters_Norm - l.currentBit->startMeters_Norm) + (MeterInBit() - l.MeterInBit());
}

float Lerper::Distance2Player() const { return GetDistance2LerperInMeters(*WorldCreator::world()->PlayerLerper()); }

double Lerper::GetRealMeters_WRONG() const {
	return WorldCreator::world()->PlayerLerper()->gameMeter_Norm - gameMeter_Norm + Player::PlayerRealMeters();
}

bool Lerper::IsFutureOf(const Lerper& other) const {
	if (currentBit == other.currentBit) return bitLerp > other.bitLerp;
	return currentBit->startMeters_Norm > other.currentBit->startMeters_Norm;
}

float Lerper::AskMeterSizeAt(float meters, float lerp) const {
	return currentBit->GamePath.LerpDelta4Speed(meters, lerp);
}

void Lerper::evaluateMe() { currentBit->GetPoint(bitLerp, point); }

void Lerper::StepInGameArea(float meters, bool& worldBitDestroyed) {
	doStep(meters, meters > 0 ? StopAtMode::StopAtWorldEnd : StopAtMode::Ignore_MovingBackwards, 1);
	worldBitDestroyed = bitLerp >= 1 && !currentBit->nextBit;
}

void Lerper::doStep(float meters, StopAtMode mode, float stopLerp) {
	if (meters != 0) {
		prevPoint = point;
		Walk(meters, mode, stopLerp);
		_lastPosOffset = prevPoint.pos - point.pos;
	}
	// Updated even without listeners, so one added later isn't told of bits entered before. A step
	// across several bits raises one set of events, for the bit it left and the bit it reached.
	WorldBit* const before = std::exchange(prevBit, currentBit);
	if (before != currentBit && !listeners.IsEmpty()) RaiseEvents(before);
}

void Lerper::Walk(float meters, StopAtMode mode, float stopLerp) {
	while (true) {
		const bool stopsEarly = mode == StopAtMode::StopAtAny || mode == StopAtMode::StopAtWorldEnd;
		const float stop = stopsEarly ? stopLerp : 1;
		const float wanted = bitLerp + AskMeterSizeAt(meters, bitLerp);

		if (wanted > stop) {
			// The share of the step beyond the stop. From 0.9 to a wanted 1.1 with a stop at 1,
			// rest is 0.5: half the meters count here, the other half go on into the next bit. The
			// test keeps the divisor above zero.
			const float rest = wanted > bitLerp ? (wanted - stop) / (wanted - bitLerp) : 0;
			gameMeter_Norm += meters * (1 - rest);
			if (mode == StopAtMode::StopAtAny) {
				bitLerp = stop;
				break;
			}
			if (!currentBit->nextBit && mode != StopAtMode::StopAtWorldEnd) TunnelManager::CreateAndAddNewBit();
			// Asked again, because the line above may just have added a bit.
			if (!currentBit->nextBit) { // end of the tunnel: the rest of the step is dropped
				bitLerp = 1;
				break;
			}
			currentBit = currentBit->nextBit;
			bitLerp = 0;
			meters *= rest;
		} else if (wanted < 0) {
			// The same going backwards: from 0.2 to a wanted -0.3, rest is 0.6, so 40 percent of
			// the meters are walked in this bit.
			const float rest = -wanted / (bitLerp - wanted);
			gameMeter_Norm += meters * (1 - rest);
			// Walking backwards creates no bits; at the first one the cursor stays at its start.
			if (stopsEarly || !currentBit->prevBit) {
				bitLerp = 0;
				break;
			}
			currentBit = currentBit->prevBit;
			bitLerp = 1;
			meters *= rest;
		} else {
			bitLerp = wanted;
			gameMeter_Norm += meters;
			break;
		}
		mode = StopAtMode::CreateMoreWorld;
	}
	evaluateMe();
}

static const Logic_Base* OwnerOf(const WorldBit& bit) {
	// Bits without a setup have no owner, so neighbours of that kind count as one series.
	return bit.bitSetup_Shared ? bit.bitSetup_Shared->ownerLogic.get() : nullptr;
}

void Lerper::RaiseEvents(WorldBit* before) {
	// Bound before any listener runs, so all events of this step name the same bit. Endings come
	// before starts, and a new series is announced before its first bit.
	WorldBit& now = *currentBit;
	const bool newSeries = !before || OwnerOf(*before) != OwnerOf(now);
	if (before) {
		listeners.Raise(*this, LerperEvent::Bit_Ended, *before);
		if (newSeries) listeners.Raise(*this, LerperEvent::Series_Ended, *before);
	}
	if (newSeries) listeners.Raise(*this, LerperEvent::Series_Started, now);
	listeners.Raise(*this, LerperEvent::Bit_Started, now);
}

void Lerper::FixDriftingSize(float overFlow) {
	// An overflow of 3 meters becomes -0.05 for each of the next 60 calls of FixDriftingOffset().
	// A new measurement replaces whatever was left of the last one.
	offsetMeterSizePerUpdate = -overFlow / DRIFT_STEPS;
	offsetMeterTimer = DRIFT_STEPS;
}

void Lerper::FixDriftingOffset() {
	if (offsetMeterTimer == 0) return;
	offsetMeterTimer--;
	// Corrects the meter count alone; the place in the tunnel doesn't move.
	gameMeter_Norm += offsetMeterSizePerUpdate;
}

void Lerper::ReAlignAllLerpersAndMeters(Vec3 posOffset, float meterOffset) {
	for (Lerper* lerper : PerApp<RealignableLerpers>().all) {
		// Both points shift together, so their difference survives. _lastPosOffset is such a
		// difference and needs no shift.
		lerper->point.pos += posOffset;
		lerper->prevPoint.pos += posOffset;
		lerper->gameMeter_Norm += meterOffset;
	}
}
