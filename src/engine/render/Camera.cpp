#include "engine/render/Camera.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/platform/Screen.h"
#include "engine/render/Graphics.h"

#include <algorithm>
#include <cmath>

template<> struct FieldOf<LayerMask> {
	static bool Read(LayerMask& field, std::string_view text, FieldReader&) {
		uint32_t bits = 0;
		if (text == "none") text = {};
		while (!text.empty()) {
			const int layer = Layers::Index(NextItem(text, '+'));
			if (layer < 0) return false;
			bits |= Layers::Mask(layer);
		}
		field = bits;
		return true;
	}
	static constexpr FieldKind KIND{"a layer's name, several joined by +, or none"};
};

DESCRIBE(Camera,
		 (fieldOfView, nearPlane, farPlane, orthographic, size, aspect, rect, depth, cullingMask, clear, background,
		  target),
		 ())

namespace {
struct CameraList {
	std::vector<Camera*> enabled;
};
} // namespace

std::span<Camera* const> Camera::All() { return PerApp<CameraList>().enabled; }

void Camera::OnEnabled() { PerApp<CameraList>().enabled.push_back(this); }
void Camera::OnDisabled() { std::erase(PerApp<CameraList>().enabled, this); }

int Camera::PixelWidth() const {
	return ToInt(std::round((Alive(target) ? target->Width() : Screen::Width()) * rect.w));
}
int Camera::PixelHeight() const {
	return ToInt(std::round((Alive(target) ? target->Height() : Screen::Height()) * rect.h));
}
float Camera::Aspect() const { return aspect > 0 ? aspect : float(PixelWidth()) / std::max(PixelHeight(), 1); }

Vec2 Camera::HalfView(float distance) const {
	// Avoid a division by zero for points at depth 0.
	const float safeDepth = std::abs(distance) < 1e-6f ? 1e-6f : distance;
	const float height = orthographic ? size : safeDepth * Tan(fieldOfView * 0.5f * DEG_TO_RAD);
	return {height * Aspect(), height};
}

Vec3 Camera::ToViewport(Vec3 world) const {
	const Vec3 local = Inverse(Owner().Rotation()) * (world - Owner().Position());
	const Vec2 half = HalfView(local.z);
	return {0.5f + 0.5f * local.x / half.x, 0.5f + 0.5f * local.y / half.y, local.z};
}

Vec3 Camera::FromViewport(Vec3 point) const {
	const Vec2 half = HalfView(point.z);
	const Vec3 local{(2 * point.x - 1) * half.x, (2 * point.y - 1) * half.y, point.z};
	return Owner().Position() + Owner().Rotation() * local;
}

Vec3 Camera::ToScreen(Vec3 world) const {
	const Vec3 at = ToViewport(world);
	return {(at.x + rect.x / rect.w) * PixelWidth(), (at.y + rect.y / rect.h) * PixelHeight(), at.z};
}

Vec3 Camera::FromScreen(Vec3 point) const {
	return FromViewport({point.x / PixelWidth() - rect.x / rect.w, point.y / PixelHeight() - rect.y / rect.h, point.z});
}

Mat4 Camera::ViewProjection() const {
	const float n = nearPlane, f = farPlane > n ? farPlane : n + 1;
	const Vec2 half = HalfView(1);
	Mat4 projection;
	projection(0, 0) = 1 / half.x;
	projection(1, 1) = 1 / half.y;
	projection(2, 2) = (orthographic ? 2 : f + n) / (f - n);
	projection(2, 3) = (orthographic ? -(f + n) : -2 * f * n) / (f - n);
	projection(3, 2) = orthographic ? 0 : 1;
	projection(3, 3) = orthographic ? 1 : 0;
	return projection * Trs({}, Inverse(Owner().Rotation()), {1, 1, 1});
}

void Camera::Render() {
	if (Graphics* graphics = Graphics::Running()) graphics->Draw(*this);
}
