#pragma once

#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"

class Camera;
class Graphic;

// The state of one pointer: a finger or the mouse.
struct PointerData {
	int id = 0;
	Vec2 position, delta, pressPosition; // pixels from the lower left corner

	Ref<Graphic> hit;        // the topmost graphic under it
	Ref<Camera> pressCamera; // the camera of the pressed graphic
	Ref<SceneObject> enter;  // the hovered object; its ancestors got enter events too
	Ref<SceneObject> press;  // the object that handles the press
	Ref<SceneObject> drag;   // receives the drag events; a handler may clear it

	bool dragging = false;
	bool useDragThreshold = true; // false: any movement starts a drag
	bool eligibleForClick = false;
	int clickCount = 0;

	SceneObject* Under() const; // the object of `hit`
};

// Components receive pointer events by implementing these interfaces, one per event.
#define POINTER_EVENT(Event)                                                                                           \
	struct Event##Handler {                                                                                            \
		virtual void On##Event(PointerData&) = 0;                                                                      \
                                                                                                                       \
	protected:                                                                                                         \
		~Event##Handler() = default;                                                                                   \
	};
POINTER_EVENT(PointerEnter)
POINTER_EVENT(PointerExit)
POINTER_EVENT(PointerDown)
POINTER_EVENT(PointerUp)
POINTER_EVENT(PointerClick)
POINTER_EVENT(InitializePotentialDrag)
POINTER_EVENT(BeginDrag)
POINTER_EVENT(Drag)
POINTER_EVENT(EndDrag)
POINTER_EVENT(Drop)
POINTER_EVENT(Submit)
POINTER_EVENT(Cancel)
#undef POINTER_EVENT

namespace PointerEvents {
// The component as a handler, or null if it isn't one or isn't running.
template<class Handler> Handler* AsHandler(const Ref<Component>& component) {
	return component->IsRunning() ? dynamic_cast<Handler*>(component.Get()) : nullptr;
}

template<class Handler> bool Handles(const SceneObject& object) {
	for (const Ref<Component>& component : object.Components())
		if (AsHandler<Handler>(component)) return true;
	return false;
}

// The object, or its nearest ancestor, that handles the event.
template<class Handler> SceneObject* FindHandler(SceneObject* object) {
	while (object && !Handles<Handler>(*object)) object = object->Parent();
	return object;
}

// Sends the event to every handler on the object. False if there is no handler.
template<class Handler>
bool Send(const Ref<SceneObject>& object, void (Handler::*event)(PointerData&), PointerData& data) {
	if (!Alive(object) || !object->ActiveInHierarchy()) return false;
	const std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
	bool sent = false;
	for (const Ref<Component>& component : components) {
		if (!Alive(component)) continue;
		Handler* handler = AsHandler<Handler>(component);
		if (!handler) continue;
		sent = true;
		Guarded(*component, [&] { (handler->*event)(data); });
	}
	return sent;
}

// Sends the event to the object, or its nearest ancestor, that handles it, and returns that object.
template<class Handler>
Ref<SceneObject> SendUp(SceneObject* object, void (Handler::*event)(PointerData&), PointerData& data) {
	const Ref<SceneObject> handler(FindHandler<Handler>(object));
	if (handler != nullptr) Send(handler, event, data);
	return handler;
}
} // namespace PointerEvents
