#include "game/level/objects/Locator_Mover.h"

#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"

#include <algorithm>

Locator_Mover* Locator_Mover::GetLocatorMove(LevelObjectBase& owner, Callback callback, Locator* loc0, Locator* loc1) {
	Locator_Mover* mover = Pool().Get();
	mover->owner = &owner;
	mover->callback = callback;
	mover->locs = {loc0, loc1};
	return mover;
}

void Locator_Mover::recycle() {
	for (Locator* locator : locs)
		if (locator) locator->Recycle();
	*this = Locator_Mover();
}

int Locator_Mover::LocCount() const { return int(std::ranges::find(locs, nullptr) - locs.begin()); }

void Locator_Mover::SetLifetime(Locator::InteractionMode flags, float dieTime) {
	for (Locator* locator : Locators()) {
		locator->flags = flags;
		if (locator->HasMask(Locator::InteractionMode::DieAfterTime)) locator->endTime = dieTime;
	}
}

bool Locator_Mover::IsKilled() const {
	return std::all_of(killed.begin(), killed.begin() + LocCount(), std::identity());
}

void Locator_Mover::TickAll_CallEvents_MarkKilled(float gameTick) {
	lifeTime += gameTick;
	for (Locator* locator : Locators()) locator->lifeTime += gameTick;
	Raise(LocatorCallbackEvent::Evaluate, gameTick);
	for (int slot = 0; slot < LocCount(); slot++) MoveLocator(slot, gameTick);
	Raise(LocatorCallbackEvent::Finished, gameTick);
}

void Locator_Mover::MoveLocator(int slot, float gameTick) {
	Locator& locator = *locs[slot];
	if (killed[slot] || !locator.lerper) {
		locator.MoveFreely(gameTick);
	} else if (!locator.StepLerper(gameTick)) {
		killed[slot] = true;
		locator.LeaveLerper();
		Raise(LocatorCallbackEvent::LerperKilled, gameTick);
	}
	if (!killed[slot]) killed[slot] = locator.HasExpired(*WorldCreator::world()->NearLerper());
}

void Locator_Mover::reAlign2World_NonAutoLerpersOnly(Vec3 posOffset) {
	for (int slot = 0; slot < LocCount(); slot++)
		if (killed[slot] || !locs[slot]->lerper) locs[slot]->freePos += posOffset;
	Raise(LocatorCallbackEvent::ReAlign, 0);
}
