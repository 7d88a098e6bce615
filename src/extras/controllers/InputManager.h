// The registry of on-screen controllers. It creates them from templates and passes their events on to listeners, by
// controller name and viewport. A layer index stands for the viewport that owns the layer.
#pragma once

#include "core/containers/Listeners.h"
#include "ui/screens/ViewportManager.h"

#include <array>

enum class ControllerType { Joystick, Button, Ring, Scratcher, InvisClicker };

enum class EventFlags { None = 0, Begin = 2, Update = 4, End = 8 };
constexpr EventFlags operator|(EventFlags a, EventFlags b) { return EventFlags(int(a) | int(b)); }

// A controller's last event, with the last value of each kind that it has reported.
struct InputReturnValue {
	bool HasFlag(EventFlags wanted) const { return (flags | wanted) == flags; } // all of them

	EventFlags flags = EventFlags::None;
	Vec2 vectorValue;
	bool booleanValue = false;
	float floatValue = 0;
};

// What the registry keeps for one controller name.
struct InputStore {
	template<class T> using PerViewport = std::array<T, ViewportManager::maxViewCount>;

	void Setup(const Ref<RectTransform>& root, ControllerType type);
	InputReturnValue CreateReturnValue(int viewport) const; // with the vector in the viewport's orientation

	PerViewport<InputReturnValue> lastEvents; // with the vectors in the screen's orientation
	PerViewport<Listeners<const InputReturnValue&>> inputDelegates;
	ControllerType ctrlType = ControllerType::Button;
	Ref<RectTransform> rootTform; // of the latest controller with this name
};

namespace InputManager {
// Instantiates the type's template under `rootHUD` and on its layer. Throws if the template is missing.
Ref<RectTransform> createController(ControllerType type, std::string_view refName, RectTransform& rootHUD);
// The same in a viewport's HUD. The viewport remembers the controller, and destroys it in freeControllers.
Ref<RectTransform> CreateController(ViewportManager::PlayerViewport& view, ControllerType type,
									std::string_view refName);

InputStore& GetOrCreateInput(std::string_view refName);
Listeners<const InputReturnValue&>& ListenersOf(std::string_view refName, int layerIndex);

// `Call` is a free function, or a member function of `object`.
template<auto Call> void AddListener(std::string_view refName, int layerIndex, auto*... object) {
	ListenersOf(refName, layerIndex).Add<Call>(object...);
}
template<auto Call> void RemoveListener(std::string_view refName, int layerIndex, auto*... object) {
	ListenersOf(refName, layerIndex).Remove<Call>(object...);
}

// For controllers: stores the value and calls the listeners.
void OnControllerEvent(int layerIndex, std::string_view refName, EventFlags event, Vec2 value);
void OnControllerEvent(int layerIndex, std::string_view refName, EventFlags event, float value);
void OnControllerEvent(int layerIndex, std::string_view refName, EventFlags event, bool value);

void killAllControllers(); // destroys the controllers, then empties the registry
void onKillApp();          // only empties the registry
} // namespace InputManager
