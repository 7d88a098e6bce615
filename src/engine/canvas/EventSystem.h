#pragma once

#include "engine/canvas/PointerEvents.h"
#include "engine/input/Touch.h"

#include <memory>
#include <vector>

class InputModule;

// Runs the input module that turns touches into pointer events. Only one event system is current at a time.
class EventSystem : public Component {
	COMPONENT(EventSystem, Component)
public:
	static EventSystem* Current(); // may be null

	int dragThreshold = 10; // pixels that a pointer must move before a press becomes a drag
	float fingerYOffset = 0;

	// Sends this frame's pointer events. Comes before the game's frame, so that a shot goes where the player saw the
	// crosshair.
	static void DispatchTouches();

protected:
	void OnEnabled() override;
	void OnDisabled() override;
};

// The base of all input modules: per-pointer state, enter and exit events, and drags.
class InputModule : public Component {
	COMPONENT(InputModule, Component)
public:
	virtual void Process() = 0; // called by the event system every frame

protected:
	// The pointer's state, created on first use, moved to the touch and raycast there.
	PointerData& DataOf(const Touch& touch, bool& pressed, bool& released);
	PointerData& DataOf(int id, bool* created = nullptr);
	void RemoveData(int id);
	void Hit(PointerData& data); // raycasts at the pointer's position

	void ProcessMove(PointerData& data) { ChangeEnter(data, data.Under()); }
	// Sends exit up from the old object and enter up from the new one, both stopping at their common ancestor.
	void ChangeEnter(PointerData& data, SceneObject* entered);
	void ProcessDrag(PointerData& data);
	void ClearPointers(); // sends exit events and drops all pointer state

	void OnDisabled() override;

private:
	std::vector<std::unique_ptr<PointerData>> pointers_;
	std::vector<Ref<Graphic>> hits_;
};
