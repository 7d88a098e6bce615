#include "engine/canvas/EventSystem.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(EventSystem, (dragThreshold, fingerYOffset), ())
DESCRIBE(InputModule, (), ())

SceneObject* PointerData::Under() const { return Alive(hit) ? &hit->Owner() : nullptr; }

namespace {
struct CurrentEventSystem {
	Ref<EventSystem> system;
};
} // namespace

EventSystem* EventSystem::Current() {
	const Ref<EventSystem>& system = PerApp<CurrentEventSystem>().system;
	return Alive(system) ? system.Get() : nullptr;
}

void EventSystem::OnEnabled() {
	Ref<EventSystem>& current = PerApp<CurrentEventSystem>().system;
	if (!Alive(current)) current = this;
}

void EventSystem::OnDisabled() {
	Ref<EventSystem>& current = PerApp<CurrentEventSystem>().system;
	if (current == this) current = nullptr;
}

void EventSystem::DispatchTouches() {
	const EventSystem* system = Current();
	InputModule* module = system ? system->Owner().Find<InputModule>() : nullptr;
	if (module && module->IsRunning() && module->HasStarted()) Guarded(*module, [&] { module->Process(); });
}

PointerData& InputModule::DataOf(int id, bool* created) {
	for (const auto& data : pointers_)
		if (data->id == id) return *data;
	if (created) *created = true;
	pointers_.push_back(std::make_unique<PointerData>());
	pointers_.back()->id = id;
	return *pointers_.back();
}

PointerData& InputModule::DataOf(const Touch& touch, bool& pressed, bool& released) {
	bool created = false;
	PointerData& data = DataOf(touch.finger, &created);
	pressed = touch.phase == Touch::Began; // a finger that was down before the input opened presses nothing
	released = touch.phase == Touch::Ended || touch.phase == Touch::Canceled;
	Vec2 position = touch.position;
	if (const EventSystem* system = EventSystem::Current()) position.y += system->fingerYOffset;
	data.delta = created ? Vec2{} : position - data.position;
	data.position = position;
	if (touch.phase == Touch::Canceled)
		data.hit = nullptr;
	else
		Hit(data);
	return data;
}

void InputModule::RemoveData(int id) {
	std::erase_if(pointers_, [&](const auto& data) { return data->id == id; });
}

void InputModule::Hit(PointerData& data) {
	hits_.clear();
	Canvas::Raycast(data.position, hits_);
	data.hit = hits_.empty() ? nullptr : hits_.front();
	hits_.clear();
	if (data.press != nullptr) return;
	Canvas* canvas = data.hit == nullptr ? nullptr : data.hit->FindCanvas();
	data.pressCamera = canvas ? canvas->RootCamera() : nullptr;
}

void InputModule::ChangeEnter(PointerData& data, SceneObject* entered) {
	const Ref<SceneObject> left = data.enter, next(entered);
	if (left == next) return;
	data.enter = next;
	const auto shared = [](const SceneObject& object, const Ref<SceneObject>& other) {
		return Alive(other) && other->IsBelow(object);
	};
	if (Alive(left))
		for (Ref<SceneObject> object = left; Alive(object) && !shared(*object, next); object = object->Parent())
			PointerEvents::Send(object, &PointerExitHandler::OnPointerExit, data);
	for (Ref<SceneObject> object = next; Alive(object) && !shared(*object, left); object = object->Parent())
		PointerEvents::Send(object, &PointerEnterHandler::OnPointerEnter, data);
}

void InputModule::ProcessDrag(PointerData& data) {
	if (!Alive(data.drag) || Same(data.delta, Vec2{})) return;
	if (!data.dragging) {
		const EventSystem* system = EventSystem::Current();
		const float threshold = data.useDragThreshold && system ? float(system->dragThreshold) : 0;
		if (SquaredLength(data.position - data.pressPosition) < threshold * threshold) return;
		PointerEvents::Send(data.drag, &BeginDragHandler::OnBeginDrag, data);
		data.dragging = true;
	}
	// When the drag goes to another object than the press, the pressed object is released and gets no click.
	if (data.press != data.drag) {
		PointerEvents::Send(data.press, &PointerUpHandler::OnPointerUp, data);
		data.eligibleForClick = false;
		data.press = nullptr;
	}
	PointerEvents::Send(data.drag, &DragHandler::OnDrag, data);
}

void InputModule::ClearPointers() {
	const auto pointers = std::move(pointers_);
	pointers_.clear();
	for (const auto& data : pointers) ChangeEnter(*data, nullptr);
}

void InputModule::OnDisabled() { ClearPointers(); }
