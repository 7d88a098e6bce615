#pragma once

#include "engine/canvas/Graphic.h"

#include <vector>

class Camera;

// Draws the graphics below it before a camera. The outermost canvas fills the camera's picture: it is 1080 units
// high and as wide as the picture is. Canvases below it can be switched and sorted on their own.
class Canvas : public Component {
	COMPONENT(Canvas, Component)
public:
	static constexpr float HEIGHT = 1080;

	Ref<Camera> camera; // of the outermost canvas
	float planeDistance = 100;
	int sort = 0; // higher ones lie on top

	Canvas& Root();
	Camera* RootCamera(); // may be none

	static void RebuildAll(); // once in each frame, before the cameras draw
	// A graphic or canvas came, went or changed its place among the others.
	static void MarkChanged();

	// All that a finger at this point of the screen touches, the topmost first.
	static void Raycast(Vec2 screen, std::vector<Ref<Graphic>>& hits);
	// Whether a finger there would reach the graphic's object, with nothing above it.
	static bool IsTouchable(const Graphic& graphic, Vec2 screen);

protected:
	void OnEnabled() override;
	void OnDisabled() override;

private:
	void FitToCamera();
};

// Lets fingers touch the graphics of the canvas on the same object.
class Raycaster : public Component {
	COMPONENT(Raycaster, Component)
};

// On a graphic's object: may deny touches by their place.
struct RaycastFilter {
	virtual bool IsRaycastLocationValid(Vec2 screen, const Camera* camera) const = 0;

protected:
	~RaycastFilter() = default;
};
