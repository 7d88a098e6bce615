#include "game/level/objects/Locator.h"

#include "game/tunnel/Lerper.h"
#include "game/tunnel/WorldBit.h"

Locator* Locator::GetAutoLerped(const Lerper& lerper) {
	Locator* locator = GetStatic(lerper);
	locator->lerper = Lerper::NewAutoAligned(lerper);
	return locator;
}

Locator* Locator::GetStatic(const Lerper& lerper) {
	Locator* locator = Pool().Get();
	locator->CopyFreePose(lerper);
	return locator;
}

Locator* Locator::GetStatic(Vec3 position, Quat orientation, TunnelSize tunnelSize) {
	Locator* locator = Pool().Get();
	locator->freePos = position;
	locator->freeOrientation = orientation;
	locator->freeTunnelDim = tunnelSize;
	return locator;
}

void Locator::recycle() {
	if (lerper) lerper->Recycle();
	*this = Locator();
}

bool Locator::IsValid() const { return !lerper || (lerper->currentBit && lerper->currentBit->IsValid()); }

Vec3 Locator::GetPos() const { return lerper ? lerper->Pos() : freePos; }

Quat Locator::GetRot() const { return lerper ? lerper->Rot() : freeOrientation; }

TunnelSize Locator::GetTunnelSize() const {
	return lerper && lerper->currentBit ? lerper->GetTunnelSize() : freeTunnelDim;
}

void Locator::MoveFreely(float gameTick) { freePos += freeOrientation * Vec3::Forward * (zSpeed * gameTick); }

bool Locator::StepLerper(float gameTick) {
	if (!IsValid()) return false;
	const float meters = zSpeed * gameTick;
	bool atWorldEnd = false;
	if (meters != 0) lerper->StepInGameArea(meters, atWorldEnd);
	return !atWorldEnd;
}

void Locator::LeaveLerper() {
	CopyFreePose(*lerper);
	std::exchange(lerper, nullptr)->Recycle();
}

void Locator::CopyFreePose(const Lerper& from) {
	freePos = from.Pos();
	freeOrientation = from.Rot();
	if (from.currentBit) freeTunnelDim = from.GetTunnelSize();
}

bool Locator::HasExpired(const Lerper& nearLerper) const {
	using enum InteractionMode;
	constexpr float FAR_METERS = 210, BEHIND_METERS = 10;
	if (HasMask(NeverDie)) return false;
	if (HasMask(DieAfterTime) && lifeTime >= endTime) return true;

	const Vec3 position = CalcWPos();
	const float distanceSqr = SquaredLength(position - nearLerper.Pos());
	if (HasMask(DieWhenFar) && distanceSqr > FAR_METERS * FAR_METERS) return true;
	return HasMask(DieBehindCamera) && distanceSqr > BEHIND_METERS * BEHIND_METERS &&
		   nearLerper.IsPointBehindLerper(position);
}
