#pragma once

#include "engine/canvas/PointerEvents.h"
#include "engine/input/Touch.h"

#include <memory>
#include <vector>

class InputModule;

// Runs the module that turns fingers into events of the canvases. There is never more than one.
class EventSystem : public Component {
	COMPONENT(EventSystem, Component)
public:
	static EventSystem* Current(); // may be none

	int dragThreshold = 10; // pixels that a finger moves before its press becomes a drag
	float fingerYOffset = 0;
	bool updatesItself = true; // false: somebody calls UpdateNow

	void UpdateNow();
	SceneObject* Selected() const { return Alive(selected_) ? selected_.Get() : nullptr; }
	void Select(SceneObject* object) { selected_ = object; }

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	void OnLateFrame() override;

private:
	Ref<SceneObject> selected_;
};

// What every way of touching needs: a record for each finger, its path over the objects, and drags.
class InputModule : public Component {
	COMPONENT(InputModule, Component)
public:
	virtual void Process() = 0; // called by the event system in each frame

protected:
	// The finger's record, made at its first use, moved to the touch and with the topmost object under it.
	PointerData& DataOf(const Touch& touch, bool& pressed, bool& released);
	PointerData& DataOf(int id, bool* created = nullptr);
	void RemoveData(int id);
	void Hit(PointerData& data); // looks anew what lies under it

	void ProcessMove(PointerData& data) { ChangeEnter(data, data.Under()); }
	// What is left and all above it hears an exit, what is entered and all above it an enter; shared ones nothing.
	void ChangeEnter(PointerData& data, SceneObject* entered);
	void ProcessDrag(PointerData& data);
	void DeselectIfSelectionChanged(SceneObject* pressed, PointerData& data);
	void ClearSelection(); // and forgets all fingers

	void OnDisabled() override;

private:
	std::vector<std::unique_ptr<PointerData>> fingers_;
	std::vector<Ref<Graphic>> hits_;
};
