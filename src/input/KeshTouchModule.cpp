#include "input/KeshTouchModule.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/ZELThreading.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "engine/render/Layers.h"

#include <algorithm>
#include <utility>

DESCRIBE(KeshTouchModule, (SingleTouchLayers, keepInputWarmed), ())

namespace {
struct Gates {
	bool game = true, fader = true, ad = true;
	Ref<KeshTouchModule> module;
};

void Change(bool Gates::* gate, bool open, bool dropsWhenOpened) {
	if (std::exchange(PerApp<Gates>().*gate, open) == open) return;
	KeshTouchModule* module = KeshTouchModule::instance();
	if (module && (!open || dropsWhenOpened)) module->DropAllInput();
}
} // namespace

KeshTouchModule* KeshTouchModule::instance() {
	const Ref<KeshTouchModule>& module = PerApp<Gates>().module;
	return Alive(module) ? module.Get() : nullptr;
}

void KeshTouchModule::SetGameInputActive(bool active) { Change(&Gates::game, active, false); }
void KeshTouchModule::SetFaderInputEnabled(bool enabled) { Change(&Gates::fader, enabled, true); }
void KeshTouchModule::SetAdInputEnabled(bool enabled) { Change(&Gates::ad, enabled, true); }
bool KeshTouchModule::globalInputEnabled() {
	const Gates& gates = PerApp<Gates>();
	return gates.game && gates.fader && gates.ad;
}

void KeshTouchModule::OnEnabled() {
	PerApp<Gates>().module = this;
	layerActiveFingerID.fill(inactiveFinger);
	ExecutionOrderPre::FocusListeners().Add<&KeshTouchModule::onFocusLost>(this);
}

void KeshTouchModule::OnDisabled() {
	ExecutionOrderPre::FocusListeners().Remove<&KeshTouchModule::onFocusLost>(this);
	DropAllInput();
	if (instance() == this) PerApp<Gates>().module = nullptr;
}

void KeshTouchModule::OnStart() {
	for (int layer = 0; layer < LAYERS; layer++)
		layersSingleTouchMode[layer] = Layers::Name(layer).starts_with(SingleTouchLayers);
	if (!keepInputWarmed) return;
	constexpr int WARM_FRAMES = 25;
	keepHot_ = ZELThreading::InvokeInterval(WARM_FRAMES, [this] { onKeepEventSystemHot(); });
	warmup_ = ZELThreading::InvokeFrameDelayed(WARM_FRAMES, [this] { warmup(); });
}

void KeshTouchModule::OnDestroyed() {
	keepHot_.Stop();
	warmup_.Stop();
}

// Raycasts at a random point near the middle of the screen. No event is sent.
void KeshTouchModule::onKeepEventSystemHot() {
	if (!EventSystem::Current()) return;
	PointerData fakePointerData;
	fakePointerData.position = {Random::Range(0.25f, 0.75f) * float(ScreenResizer::screenWidth()),
								Random::Range(0.25f, 0.75f) * float(ScreenResizer::screenHeight())};
	Hit(fakePointerData);
}

void KeshTouchModule::warmup() {
	constexpr int FAKE_FINGER = inactiveFinger; // a real finger may be down, and must keep its data
	Hit(DataOf(FAKE_FINGER));
	RemoveData(FAKE_FINGER);
	Canvas::RebuildAll();
}

void KeshTouchModule::onFocusLost(bool focus) {
	if (!focus) DropAllInput();
}

void KeshTouchModule::DropAllInput() {
	// Handlers may close input or destroy objects, so iterate over a detached list.
	for (const OpenPress& open : std::exchange(openEvents, {})) {
		PointerData data;
		if (Alive(open.object)) PointerEvents::SendUp(open.object.Get(), &CancelHandler::OnCancel, data);
	}
	layerActiveFingerID.fill(inactiveFinger);
	wasDropped_ = true;
	if (current_)
		current_->press = nullptr; // the pointer data is cleared once its event has been handled
	else
		ClearPointers();
}

void KeshTouchModule::Process() {
	if (!globalInputEnabled()) return;
	wasDropped_ = false;
	for (const Touch& touch : Touches()) {
		if (touch.type != Touch::Indirect) ProcessTouch(touch);
		current_ = nullptr;
		if (wasDropped_) return ClearPointers();
	}
}

void KeshTouchModule::ProcessTouch(const Touch& touch) {
	bool pressed = false, released = false;
	PointerData& data = DataOf(touch, pressed, released);
	current_ = &data;
	const SceneObject* under = data.Under();
	const bool mayTouch = MayTouch(under ? under->layer : 0, touch.finger, pressed);
	if (pressed && mayTouch) Press(touch.finger, data);
	if (released) {
		if (touch.phase == Touch::Canceled) data.eligibleForClick = false;
		Release(touch.finger, data);
		RemoveData(touch.finger);
	} else if (mayTouch && !wasDropped_) {
		ProcessMove(data);
		ProcessDrag(data);
		if (data.press == nullptr) Close(touch.finger); // a drag took over the press
	}
}

bool KeshTouchModule::MayTouch(int layer, int finger, bool pressed) {
	if (!layersSingleTouchMode[layer]) return true;
	int& owner = layerActiveFingerID[layer];
	if (pressed && owner == inactiveFinger) owner = finger;
	return owner == inactiveFinger || owner == finger;
}

void KeshTouchModule::Press(int finger, PointerData& data) {
	const Ref<SceneObject> under = data.Under();
	data.eligibleForClick = true;
	data.delta = {};
	data.dragging = false;
	data.useDragThreshold = true;
	data.pressPosition = data.position;
	ChangeEnter(data, under.Get());

	// Register the press before sending it: its handler may close input.
	Ref<SceneObject> pressed = PointerEvents::FindHandler<PointerDownHandler>(under.Get());
	const bool handlesPress = pressed != nullptr;
	if (!handlesPress) pressed = PointerEvents::FindHandler<PointerClickHandler>(under.Get());
	if (pressed != nullptr) openEvents.push_back({finger, pressed});
	if (handlesPress) PointerEvents::Send(pressed, &PointerDownHandler::OnPointerDown, data);

	data.clickCount = CountClick(finger, pressed);
	if (wasDropped_) return; // canceled already
	data.press = pressed;
	data.drag = PointerEvents::FindHandler<DragHandler>(under.Get());
	PointerEvents::Send(data.drag, &InitializePotentialDragHandler::OnInitializePotentialDrag, data);
}

int KeshTouchModule::CountClick(int finger, const Ref<SceneObject>& pressed) {
	constexpr double DOUBLE_CLICK_SECONDS = 0.3;
	const double now = Clock::Now();
	std::erase_if(recentPresses_, [&](const RecentPress& recent) {
		return now - recent.time >= DOUBLE_CLICK_SECONDS || (recent.finger == finger && recent.object != pressed);
	});
	const auto recent = std::ranges::find(recentPresses_, finger, &RecentPress::finger);
	if (recent == recentPresses_.end()) {
		recentPresses_.push_back({finger, pressed, now, 1});
		return 1;
	}
	recent->time = now;
	return ++recent->clickCount;
}

// The release goes to the pressed object, wherever the finger is now and regardless of layer ownership.
void KeshTouchModule::Release(int finger, PointerData& data) {
	std::replace(layerActiveFingerID.begin(), layerActiveFingerID.end(), finger, +inactiveFinger);
	Close(finger);
	const Ref<SceneObject> under = data.Under();
	const Ref<SceneObject> press = data.press;
	const Ref<SceneObject> drag = data.drag;
	const bool wasDragged = data.dragging && drag != nullptr;
	if (wasDragged)
		PointerEvents::SendUp(under.Get(), &DropHandler::OnDrop, data);
	else if (data.eligibleForClick && press != nullptr &&
			 press == PointerEvents::FindHandler<PointerClickHandler>(under.Get()))
		PointerEvents::Send(press, &PointerClickHandler::OnPointerClick, data);
	data.eligibleForClick = false;
	if (wasDragged) PointerEvents::Send(drag, &EndDragHandler::OnEndDrag, data);
	PointerEvents::Send(press, &PointerUpHandler::OnPointerUp, data);
	data.press = data.drag = nullptr;
	data.dragging = false;
	ChangeEnter(data, nullptr);
}

void KeshTouchModule::fakeButtonEvents(SceneObject& button) {
	const Ref<SceneObject> object(&button); // a handler may destroy it
	PointerData data;
	PointerEvents::Send(object, &PointerEnterHandler::OnPointerEnter, data);
	PointerEvents::Send(object, &SubmitHandler::OnSubmit, data);
	PointerEvents::Send(object, &PointerDownHandler::OnPointerDown, data);
	PointerEvents::Send(object, &PointerUpHandler::OnPointerUp, data);
}

void KeshTouchModule::Close(int finger) {
	std::erase_if(openEvents, [&](const OpenPress& open) { return open.finger == finger; });
}
