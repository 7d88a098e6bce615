// Schedules changes of the tunnel's look. Each game mode owns a few visual streams; a stream creates new rims every so
// many bits, and the bits in between continue them.
#pragma once

#include "game/rims/SlotReserver.h"
#include "game/rims/VisualSetup.h"

#include <functional>
#include <memory>

enum class StepperIDs { Main_0, Tunnel_Centers, Tunnel_Sides, Secondary, Third, Decals };

class Reserver {
public:
	// Fills `setups` using the generators in TunnelGFX_Generators.h.
	using EventCallback = std::function<void(StepperIDs, Reserver&)>;

	Reserver(StepperIDs id, ReserveType type, int eventEveryBit, EventCallback onEvent);

	void Step(); // once per new bit
	void SetGlobalBrightness(float value);
	ReserveType myType() const { return reserved.myType; }

	const StepperIDs id;
	SlotReserver reserved;
	std::vector<CountedRef<VisualSetup>> setups; // the stream's current rims
	std::vector<Vec2> currentRims;               // scratch for the generators: pairs of points

private:
	int maxCount_, bitCounter_ = 0; // a period of 0 never fires
	EventCallback onEvent_;
};

class VisualComposite {
public:
	Reserver& AddVisual(StepperIDs id, ReserveType type, int eventEveryBit, Reserver::EventCallback onEvent);
	Reserver* GetVisual(StepperIDs id);
	void RemoveVisualType(StepperIDs id); // removes the last stream with that id
	void Clear() { reservers_.clear(); }

	// True if no stream of the slot's type has reserved it.
	bool IsGloballyFreeSlot(const SlotReserver::Indexer& slot) const;

	// Steps every stream by one bit and refills `refList` with their current rims.
	void StepAndTriggerVisualEvents(std::vector<CountedRef<VisualSetup>>& refList);

private:
	std::vector<std::shared_ptr<Reserver>> reservers_; // in the order in which they were added
};
