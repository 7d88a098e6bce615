#pragma once

#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"

class Camera;
class Graphic;

// A finger, or the mouse, on its way over the canvases.
struct PointerData {
	int id = 0;
	Vec2 position, delta, pressPosition; // pixels from the lower left corner
	Vec2 scroll;
	int button = 0;

	Ref<Graphic> hit, pressHit; // the topmost thing under it, now and when it was pressed
	Ref<Camera> pressCamera;    // that shows what is pressed
	Ref<SceneObject> enter;     // what it is over; all above know too
	Ref<SceneObject> press;     // what handles the press
	Ref<SceneObject> rawPress;  // what lay under the finger then
	Ref<SceneObject> lastPress;
	Ref<SceneObject> drag; // what a drag goes to; a handler may clear it

	bool dragging = false;
	bool useDragThreshold = true; // a small movement doesn't begin a drag
	bool eligibleForClick = false;
	double clickTime = 0;
	int clickCount = 0;

	SceneObject* Under() const; // the object of `hit`
};

// What components implement to hear of pointers: one interface for each event.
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
// The component, if it may hear events now.
template<class Handler> Handler* Listening(const Ref<Component>& component) {
	return component->IsRunning() ? dynamic_cast<Handler*>(component.Get()) : nullptr;
}

template<class Handler> bool Handles(const SceneObject& object) {
	for (const Ref<Component>& component : object.Components())
		if (Listening<Handler>(component)) return true;
	return false;
}

// The object itself or the first above it that handles the event.
template<class Handler> SceneObject* FindHandler(SceneObject* object) {
	while (object && !Handles<Handler>(*object)) object = object->Parent();
	return object;
}

// To every handling component of the object. False when there is none.
template<class Handler>
bool Send(const Ref<SceneObject>& object, void (Handler::*event)(PointerData&), PointerData& data) {
	if (!Alive(object) || !object->ActiveInHierarchy()) return false;
	const std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
	bool sent = false;
	for (const Ref<Component>& component : components) {
		if (!Alive(component)) continue;
		Handler* handler = Listening<Handler>(component);
		if (!handler) continue;
		sent = true;
		Guarded(*component, [&] { (handler->*event)(data); });
	}
	return sent;
}

// To the object or the first above it that handles the event; answers which.
template<class Handler>
Ref<SceneObject> SendUp(SceneObject* object, void (Handler::*event)(PointerData&), PointerData& data) {
	const Ref<SceneObject> handler(FindHandler<Handler>(object));
	if (handler != nullptr) Send(handler, event, data);
	return handler;
}
}
