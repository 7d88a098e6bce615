#pragma once

#include "extras/cutouts/CornerBox.h"
#include "extras/geometry2d/StripGroupTransform.h"

class UIBooleanManager;

// Supplies the outlines of one group of cut-outs: a grid of flare silhouettes that fills its box, and blockers that cut
// away everything beyond chosen sides. They are built on first use. Each follows a child object, so moving the children
// animates the holes.
class UIBooleanCreator : public CornerBox {
	COMPONENT(UIBooleanCreator, CornerBox)
public:
	enum class ClosingSide { None = 0, Left = 1, Right = 2, Top = 4, Bot = 8 };

	static constexpr float minSize = 0.1f; // smaller grid objects are moved to HIDDEN_LOCATION
	static constexpr Vec3 HIDDEN_LOCATION{100000, 100000, 0};

	Ref<UIBooleanManager> myManager; // supplies the box if leftBot is null
	ClosingSide closingSideMode = ClosingSide::None;
	int columns = 10, rows = 5;
	std::string flareNameToUse;          // an unknown name gives no grid
	Vec2 horizontalLerpedValue{0.1f, 2}; // size factor, from left to right
	Vec2 verticalLerpedValue{0.1f, 2};   // size factor, from bottom to top
	bool addRotator = false;
	Vec2 initialRandomZRotation, RandomRotationSpeed; // ranges
	bool addScalePingPong = false;
	float scalePingSpeed = 0.8f;
	Vec2 scaleRange{0.2f, 4};
	float scaleX = 1;
	Vec2 horizontalScaleY{1, 1}; // factor on the height, from left to right
	float smallOffset = 0.001f;  // keeps the outlines of neighbors from lining up exactly

	// The outlines in the local space of their objects, and those objects, in the same order.
	std::span<StripGroupTransform> GetEdgeLoop();
	std::span<const Ref<SceneObject>> GetEdgeTforms();

	// Unless the outlines exist, replaces all children with the grid and the blockers.
	void init();
	// Destroys all children. The next request builds the outlines again.
	void debugClear();
	// Adds a blocker of 40 x 40 units around the origin.
	void createBox();
	bool hasFlag(ClosingSide side) const { return (int(closingSideMode) & int(side)) == int(side); }

protected:
	const CornerBox& CornerSource() const override;

private:
	void CreateGrid();
	Ref<SceneObject> CreateGridObject(Vec2 position, float u, float v);
	void CreateBlockers();
	Ref<SceneObject> CreateBlocker(std::vector<Vec2> outline, float scale);
	Ref<SceneObject> createGO(std::string name) const { return SceneObject::New(std::move(name), &Owner()); }

	bool isBuilt_ = false;
	std::vector<StripGroupTransform> edgeLoops;
	std::vector<Ref<SceneObject>> edgeTForms;
};
