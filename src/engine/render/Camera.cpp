#include "engine/render/Camera.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/platform/Screen.h"
#include "engine/render/Graphics.h"

#include <algorithm>
#include <cmath>

DESCRIBE(Camera,
		 (fieldOfView, nearPlane, farPlane, orthographic, size, aspect, rect, depth, cullingMask, clear, background,
		  target),
		 ())

namespace {
struct CameraList {
	std::vector<Camera*> enabled;
};
}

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
	// At the very eye everything would lie at infinity.
	const float away = std::abs(distance) < 1e-6f ? 1e-6f : distance;
	const float height = orthographic ? size : away * Tan(fieldOfView * 0.5f * DEG_TO_RAD);
	return {height * Aspect(), height};
}

Vec3 Camera::ToViewport(Vec3 world) const {
	const Vec3 seen = Inverse(Owner().Rotation()) * (world - Owner().Position());
	const Vec2 half = HalfView(seen.z);
	return {0.5f + 0.5f * seen.x / half.x, 0.5f + 0.5f * seen.y / half.y, seen.z};
}

Vec3 Camera::FromViewport(Vec3 point) const {
	const Vec2 half = HalfView(point.z);
	const Vec3 seen{(2 * point.x - 1) * half.x, (2 * point.y - 1) * half.y, point.z};
	return Owner().Position() + Owner().Rotation() * seen;
}

Vec3 Camera::ToScreen(Vec3 world) const {
	const Vec3 at = ToViewport(world);
	return {(at.x + rect.x / rect.w) * PixelWidth(), (at.y + rect.y / rect.h) * PixelHeight(), at.z};
}

Vec3 Camera::FromScreen(Vec3 point) const {
	return FromViewport({point.x / PixelWidth() - rect.x / rect.w, point.y / PixelHeight() - rect.y / rect.h, point.z});
}

Mat4 Camera::View() const {
	const float n = nearPlane, f = farPlane > n ? farPlane : n + 1;
	const Vec2 half = HalfView(1);
	Mat4 lens;
	lens(0, 0) = 1 / half.x;
	lens(1, 1) = 1 / half.y;
	lens(2, 2) = (orthographic ? 2 : f + n) / (f - n);
	lens(2, 3) = (orthographic ? -(f + n) : -2 * f * n) / (f - n);
	lens(3, 2) = orthographic ? 0 : 1;
	lens(3, 3) = orthographic ? 1 : 0;
	return lens * Trs({}, Inverse(Owner().Rotation()), {1, 1, 1});
}

void Camera::Render() {
	if (Graphics* graphics = Graphics::Running()) graphics->Draw(*this);
}
