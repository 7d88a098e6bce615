// When the look of the tunnel changes. Each game mode owns a few streams of decorations; a stream makes new strips of
// light every so many bits, and the bits in between carry the same ones on.
#pragma once

#include "game/rims/SlotReserver.h"
#include "game/rims/VisualSetup.h"

#include <functional>
#include <memory>

enum class StepperIDs { Main_0, Tunnel_Centers, Tunnel_Sides, Secondary, Third, Decals };

class Reserver {
public:
	// Fills `setups`, by the generators of TunnelGFX_Generators.h.
	using EventCallback = std::function<void(StepperIDs, Reserver&)>;

	Reserver(StepperIDs id, ReserveType type, int eventEveryBit, EventCallback onEvent);

	void Step(); // once for each new bit
	void SetGlobalBrightness(float value);
	ReserveType myType() const { return reserved.myType; }

	const StepperIDs id;
	SlotReserver reserved;
	std::vector<CountedRef<VisualSetup>> setups; // what the stream shows now
	std::vector<Vec2> currentRims;               // for the generators: pairs of points

private:
	int maxCount_, bitCounter_ = 0; // a period of 0 bits never makes anything
	EventCallback onEvent_;
};

class VisualComposite {
public:
	Reserver& AddVisual(StepperIDs id, ReserveType type, int eventEveryBit, Reserver::EventCallback onEvent);
	Reserver* GetVisual(StepperIDs id);
	void RemoveVisualType(StepperIDs id); // the last one of that name
	void Clear() { reservers_.clear(); }

	// Free in all streams of the slot's kind.
	bool IsGloballyFreeSlot(const SlotReserver::Indexer& slot) const;

	// Steps every stream by one bit and lists what they show.
	void StepAndTriggerVisualEvents(std::vector<CountedRef<VisualSetup>>& refList);

private:
	std::vector<std::unique_ptr<Reserver>> reservers_; // in the order in which they were added
};
