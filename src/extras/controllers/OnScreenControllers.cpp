#include "extras/controllers/OnScreenControllers.h"

#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "math/ZELVectors.h"
#include "ui/graphics/UIEffectBase.h"

DESCRIBE(OnScreenController, (handle), ())
DESCRIBE(ControllerButton, (), ())
DESCRIBE(ControllerJoystick, (travel), ())
DESCRIBE(ControllerRing, (), ())
DESCRIBE(ControllerScratcher, (), ())

// --- Following a finger

void OnScreenController::OnPointerDown(PointerData& pointer) {
	if (finger_) return;
	finger_ = pointer.id;
	ShowHeld();
	Track(pointer);
	OnTouch(EventFlags::Begin, touch_);
}

void OnScreenController::OnDrag(PointerData& pointer) {
	if (finger_ != pointer.id) return;
	Track(pointer);
	OnTouch(EventFlags::Update, touch_);
}

void OnScreenController::OnPointerUp(PointerData& pointer) {
	if (finger_ == pointer.id) Release();
}

void OnScreenController::Release() {
	if (!finger_) return;
	finger_.reset();
	ShowHeld();
	OnTouch(EventFlags::End, touch_);
}

void OnScreenController::Track(const PointerData& pointer) {
	const auto& rect = dynamic_cast<const RectTransform&>(Owner());
	const std::optional<Vec2> local = rect.FromScreen(pointer.position, pointer.pressCamera.Get());
	const Rect area = rect.LocalRect();
	if (local && Radius() > 0) touch_ = (*local - Vec2{area.x + area.w / 2, area.y + area.h / 2}) / Radius();
}

void OnScreenController::ShowHeld() const {
	constexpr float POWER_AT_REST = 0.4f;
	for (UIEffectBase* effect : Owner().AllBelow<UIEffectBase>())
		effect->SetCurVisualPower(finger_ ? 1 : POWER_AT_REST);
}

float OnScreenController::Radius() const {
	const Vec2 size = dynamic_cast<const RectTransform&>(Owner()).Size();
	return std::min(size.x, size.y) / 2;
}

Vec2 OnScreenController::ToScreenOrientation(Vec2 local) const {
	const Canvas* canvas = Owner().FindAbove<Canvas>();
	if (!canvas) return local;
	const Vec3 onCanvas = Inverse(canvas->Owner().Rotation()) * Owner().Rotation() * Vec3{local.x, local.y, 0};
	return {onCanvas.x, onCanvas.y};
}

// --- The kinds of controller

void ControllerButton::OnTouch(EventFlags event, Vec2) {
	if (event != EventFlags::Update) Report(event, event == EventFlags::Begin);
}

void ControllerJoystick::OnTouch(EventFlags event, Vec2 touch) {
	const Vec2 deflection = event == EventFlags::End ? Vec2{} : touch / std::max(Length(touch), travel);
	handle->SetAnchoredPosition(deflection * travel * Radius());
	Report(event, ToScreenOrientation(deflection));
}

void ControllerRing::OnTouch(EventFlags event, Vec2 touch) {
	if (!Near(touch, {})) direction_ = Normalized(touch);
	handle->SetLocalRotation(Euler({0, 0, ZELVectors::AngleBetweenNormalsInDeg({0, 1}, direction_)}));
	Report(event, ToScreenOrientation(direction_));
}

void ControllerScratcher::OnTouch(EventFlags event, Vec2 touch) {
	const float turn = event == EventFlags::Update ? ZELVectors::AngleBetweenNormalsInDeg(lastTouch_, touch) : 0;
	lastTouch_ = touch;
	handle->SetLocalRotation(handle->LocalRotation() * Euler({0, 0, turn}));
	Report(event, turn);
}
