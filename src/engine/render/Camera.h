#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"
#include "engine/render/RenderTexture.h"

#include <array>
#include <span>

// Looks along its object's forward axis and draws the layers that it may see: on the screen, or into a texture.
// Cameras draw one after the other by depth, each on top of what the former left, unless they clear.
class Camera : public Component {
	COMPONENT(Camera, Component)
public:
	enum class Clear { Color = 2, Nothing = 4 };

	float fieldOfView = 60; // degrees from the lower to the upper edge
	float nearPlane = 0.3f, farPlane = 1000;
	bool orthographic = false;
	float size = 5;   // half the height that an orthographic camera sees
	float aspect = 0; // width / height; 0: that of its picture
	Rect rect{0, 0, 1, 1};
	float depth = 0;
	uint32_t cullingMask = ~0u;
	Clear clear = Clear::Color;
	Color background{0, 0, 0, 1};
	Ref<RenderTexture> target;                 // none: the screen
	std::array<float, 32> layerDistances = {}; // nothing of a layer is drawn beyond; 0 = the far plane

	int PixelWidth() const;
	int PixelHeight() const;
	float Aspect() const;

	// x and y run from 0 to 1 from the lower left corner, also beyond; z is the distance in front, negative behind.
	Vec3 ToViewport(Vec3 world) const;
	Vec3 FromViewport(Vec3 point) const;
	Vec3 ToScreen(Vec3 world) const; // the same in pixels
	Vec3 FromScreen(Vec3 point) const;

	// From places relative to the camera, in the world's axes, to what the graphics card clips.
	Mat4 View() const;

	void Render(); // now, even while it is disabled

	static std::span<Camera* const> All(); // the enabled ones, in the order in which they were enabled

protected:
	void OnEnabled() override;
	void OnDisabled() override;

private:
	Vec2 HalfView(float distance) const; // what is seen there
};

// Hears when the camera on the same object draws.
struct CameraListener {
	virtual void OnPreCull() {}
	virtual void OnPreRender() {}
	virtual void OnPostRender() {}

protected:
	~CameraListener() = default;
};
