/*
 * Runs the visual streams bit by bit. `StepAndTriggerVisualEvents` steps each stream, a stream
 * whose period is over rebuilds its rims through its callback, and the current rims of all streams
 * are then gathered into one list. Between events a stream keeps both its rims and its
 * reservations.
 */
#include "game/rims/VisualFactory.h"

#include "core/containers/Pools.h"

#include <algorithm>

Reserver::Reserver(StepperIDs id, ReserveType type, int eventEveryBit, EventCallback onEvent)
	: id(id), reserved(type), maxCount_(eventEveryBit), onEvent_(std::move(onEvent)) {}

void Reserver::Step() {
	// The counter starts at 0, so the first step fires at once. With a period of 4, steps 1, 5 and
	// 9 fire.
	if (maxCount_ == 0 || --bitCounter_ > 0) return;
	bitCounter_ = maxCount_;
	if (!onEvent_) return;
	// The stream's old reservations must go before the callback runs, or they would block its own
	// new rims.
	reserved.Clear();
	setups.clear();
	currentRims.clear();
	onEvent_(id, *this);
	for (const CountedRef<VisualSetup>& setup : setups) setup->rimSetup_Shared->ProcessLightingData();
}

void Reserver::SetGlobalBrightness(float value) {
	for (const CountedRef<VisualSetup>& setup : setups) setup->globalBrightness = value;
}

Reserver& VisualComposite::AddVisual(StepperIDs id, ReserveType type, int eventEveryBit,
									 Reserver::EventCallback onEvent) {
	return *reservers_.emplace_back(std::make_shared<Reserver>(id, type, eventEveryBit, std::move(onEvent)));
}

Reserver* VisualComposite::GetVisual(StepperIDs id) {
	const auto found = std::ranges::find(reservers_, id, &Reserver::id);
	return found == reservers_.end() ? nullptr : found->get();
}

void VisualComposite::RemoveVisualType(StepperIDs id) {
	const auto last = std::find_if(reservers_.rbegin(), reservers_.rend(), [id](const auto& r) { return r->id == id; });
	// The base of a reverse iterator lies one past its element, so `std::next` is needed to erase
	// the element itself.
	if (last != reservers_.rend()) reservers_.erase(std::next(last).base());
}

// Reservations last until their stream's next event, so a stream with a long period keeps the
// others off its slots for many bits.
bool VisualComposite::IsGloballyFreeSlot(const SlotReserver::Indexer& slot) const {
	return std::ranges::all_of(reservers_, [&slot](const auto& reserver) {
		return reserver->myType() != slot.resType || reserver->reserved.IsFreeSlot(slot);
	});
}

void VisualComposite::StepAndTriggerVisualEvents(std::vector<CountedRef<VisualSetup>>& refList) {
	const PooledList<std::shared_ptr<Reserver>> snapshot; // a callback may add and remove streams, its own included
	*snapshot = reservers_;
	for (const auto& reserver : snapshot) reserver->Step();
	// Collects from the live list, not the snapshot: streams removed by a callback drop out, and
	// added ones take their first step on the next bit.
	refList.clear();
	for (const auto& reserver : reservers_)
		refList.insert(refList.end(), reserver->setups.begin(), reserver->setups.end());
}
