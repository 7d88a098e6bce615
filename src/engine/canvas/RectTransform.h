#pragma once

#include "engine/objects/SceneObject.h"

#include <array>
#include <optional>

class Camera;

// A scene object with a rectangle that is anchored to its parent's: at one point, or stretched between two. A new one
// fills its parent. Setters update all derived values at once; there is no layout pass.
class RectTransform : public SceneObject {
public:
	static Ref<RectTransform> New(std::string name = {}, SceneObject* parent = nullptr);
	static Ref<RectTransform> NewAsleep(std::string name = {});

	// The anchors, as fractions of the parent's rectangle from its lower left corner.
	Vec2 AnchorMin() const { return anchorMin_; }
	Vec2 AnchorMax() const { return anchorMax_; }
	void SetAnchors(Vec2 min, Vec2 max);
	void SetAnchorMin(Vec2 min) { SetAnchors(min, anchorMax_); }
	void SetAnchorMax(Vec2 max) { SetAnchors(anchorMin_, max); }
	// The origin for position and rotation, as a fraction of the size.
	Vec2 Pivot() const { return pivot_; }
	void SetPivot(Vec2 pivot);
	// The pivot's offset from its anchor.
	Vec2 AnchoredPosition() const;
	void SetAnchoredPosition(Vec2 position);
	// The size minus the distance between the anchors, so the size itself when they coincide.
	Vec2 SizeDelta() const { return sizeDelta_; }
	void SetSizeDelta(Vec2 delta);
	// The offsets of the lower left and upper right corners from their anchors.
	Vec2 OffsetMin() const;
	Vec2 OffsetMax() const;
	void SetOffsetMin(Vec2 offset);
	void SetOffsetMax(Vec2 offset);

	Vec2 Size() const { return size_; }
	Rect LocalRect() const { return {-pivot_.x * size_.x, -pivot_.y * size_.y, size_.x, size_.y}; }
	// Lower left, upper left, upper right, lower right.
	std::array<Vec3, 4> LocalCorners() const;
	std::array<Vec3, 4> WorldCorners() const;
	// Projects a screen point onto the rectangle's plane, in local space. Nullopt if the plane is seen edge-on.
	std::optional<Vec2> FromScreen(Vec2 screen, const Camera* camera) const;
	// The bounds of this rectangle and all its descendants, in local space.
	Rect BoundsBelow() const;
	std::vector<RectTransform*> ActiveChildRects() const;

	// Parses `at=B,0,40`, `size=w,h`, `fill=left,top,right,bottom`, and the properties above by name.
	bool ReadMark(std::string_view field, std::string_view value) override;

protected:
	RectTransform() = default;
	Ref<SceneObject> NewAlike() const override;
	void OnParentChanged(bool worldStays) override;

private:
	Vec2 AnchorPoint() const; // the pivot's position at anchored position zero, in the parent's space
	void UpdateLayout();      // recomputes position and size from the parent's rectangle, recursively

	Vec2 anchorMin_, anchorMax_{1, 1}, pivot_{0.5f, 0.5f}, sizeDelta_;
	Vec2 size_;
	// The anchored position as of local position `placed_`, so that moving the object directly changes it too.
	Vec2 anchored_, placed_;
};
