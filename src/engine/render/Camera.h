#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"
#include "engine/render/Layers.h"
#include "engine/render/RenderTexture.h"

#include <array>
#include <span>

// Looks along its object's z axis and renders the layers in its culling mask, to the screen or to a texture. Cameras
// render in order of `depth`, each on top of the previous one unless it clears.
class Camera : public Component {
	COMPONENT(Camera, Component)
public:
	enum class Clear { Color = 2, Nothing = 4 };

	float fieldOfView = 60; // vertical, in degrees
	float nearPlane = 0.3f, farPlane = 1000;
	bool orthographic = false;
	float size = 5;   // half the height of an orthographic view
	float aspect = 0; // width / height; 0 = that of the viewport
	Rect rect{0, 0, 1, 1};
	float depth = 0;
	LayerMask cullingMask = ~0u;
	Clear clear = Clear::Color;
	Color background{0, 0, 0, 1};
	Ref<RenderTexture> target;                 // null = the screen
	std::array<float, 32> layerDistances = {}; // cull distance per layer; 0 = the far plane

	int PixelWidth() const;
	int PixelHeight() const;
	float Aspect() const;
	Vec2 HalfView(float distance) const; // half the width and height of the view at that distance

	// Viewport x and y run from 0 to 1, from the lower left corner, and are not clamped. z is the depth in world units,
	// negative behind the camera.
	Vec3 ToViewport(Vec3 world) const;
	Vec3 FromViewport(Vec3 point) const;
	Vec3 ToScreen(Vec3 world) const; // the same in pixels
	Vec3 FromScreen(Vec3 point) const;

	// For camera-relative world positions, so it holds no translation.
	Mat4 ViewProjection() const;

	void Render(); // renders immediately, even while disabled

	static std::span<Camera* const> All(); // the enabled cameras, in the order they were enabled

protected:
	void OnEnabled() override;
	void OnDisabled() override;
};

// Implemented by components that want callbacks from the camera on their object.
struct CameraListener {
	virtual void OnPreCull() {}
	virtual void OnPreRender() {}
	virtual void OnPostRender() {}

protected:
	~CameraListener() = default;
};
