#pragma once

#include "engine/objects/SceneObject.h"

#include <array>
#include <optional>

class Camera;

// A scene object with a rectangle that hangs on its parent's: at a point of it, or stretched between two. A new one
// fills its parent. All values agree with each other at once, without a layout pass.
class RectTransform : public SceneObject {
public:
	static Ref<RectTransform> New(std::string name = {}, SceneObject* parent = nullptr);
	static Ref<RectTransform> NewAsleep(std::string name = {});

	// Where the rectangle hangs, as fractions of the parent's from its lower left corner.
	Vec2 AnchorMin() const { return anchorMin_; }
	Vec2 AnchorMax() const { return anchorMax_; }
	void SetAnchors(Vec2 min, Vec2 max);
	void SetAnchorMin(Vec2 min) { SetAnchors(min, anchorMax_); }
	void SetAnchorMax(Vec2 max) { SetAnchors(anchorMin_, max); }
	// The point of the rectangle that is placed and turned, as a fraction of its size.
	Vec2 Pivot() const { return pivot_; }
	void SetPivot(Vec2 pivot);
	// The pivot's way from its anchor.
	Vec2 AnchoredPosition() const;
	void SetAnchoredPosition(Vec2 position);
	// What the size has beyond the span of the anchors: the size itself when they are one point.
	Vec2 SizeDelta() const { return sizeDelta_; }
	void SetSizeDelta(Vec2 delta);
	// The lower left corner's way from the lower left anchor; the upper right one's from the upper right.
	Vec2 OffsetMin() const;
	Vec2 OffsetMax() const;
	void SetOffsetMin(Vec2 offset);
	void SetOffsetMax(Vec2 offset);

	Vec2 Size() const { return size_; }
	Rect LocalRect() const { return {-pivot_.x * size_.x, -pivot_.y * size_.y, size_.x, size_.y}; }
	// Lower left, upper left, upper right, lower right.
	std::array<Vec3, 4> LocalCorners() const;
	std::array<Vec3, 4> WorldCorners() const;
	// The point of the own plane that is seen there on the screen; none when the plane is looked at from its edge.
	std::optional<Vec2> FromScreen(Vec2 screen, const Camera* camera) const;
	// The own rectangle with those of all below it, in the own local space.
	Rect BoundsBelow() const;
	std::vector<RectTransform*> ActiveChildRects() const;

	// `at=B,0,40`, `size=w,h`, `fill=left,top,right,bottom` and the values above by their names.
	bool ReadMark(std::string_view field, std::string_view value) override;

protected:
	RectTransform() = default;
	Ref<SceneObject> NewAlike() const override;
	void OnParentChanged(bool worldStays) override;

private:
	Vec2 Reference() const; // where the pivot stands at anchored position zero, in the parent's local space
	void Place();           // takes the place in the parent's rectangle anew, with all below

	Vec2 anchorMin_, anchorMax_{1, 1}, pivot_{0.5f, 0.5f}, sizeDelta_;
	Vec2 size_;
	// The anchored position when the object stood at `placed_`: whoever moves the object moves it too.
	Vec2 anchored_, placed_;
};
