#include "game/modes/Logic_Base.h"

void Logic_Base::CreateEventID(const std::string& eventID, EventCallback callback) {
	if (eventID.empty()) return;
	Event& event = activeEvents[eventID];
	event.state = EventState::Created;
	if (!event.callback) event.callback = std::move(callback);
}

void Logic_Base::TriggerEventID(const std::string& eventID, EventState state) {
	const auto found = activeEvents.find(eventID);
	if (found == activeEvents.end()) return;
	found->second.state = state;
	if (const EventCallback callback = found->second.callback) callback(eventID, state);
}

bool Logic_Base::IsEventFinished(const std::string& eventID) const {
	const auto found = activeEvents.find(eventID);
	return found != activeEvents.end() && found->second.state == EventState::EventFinished;
}

void Logic_Base::StoreCustomEventID(const std::string& eventID, float customValue) {
	if (!eventID.empty()) eventValues[eventID] = customValue;
}

float Logic_Base::TryGetCustomEventID(const std::string& eventID, float fallbackValue) const {
	const auto found = eventValues.find(eventID);
	return found == eventValues.end() ? fallbackValue : found->second;
}

// The stored values stay.
void Logic_Base::forceKillEventsAtLogicEnd() { activeEvents.clear(); }
