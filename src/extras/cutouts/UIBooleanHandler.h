#pragma once

#include "engine/canvas/Graphic.h"

#include <optional>

class StripGroupTransform;

// While enabled, cuts its group's outlines out of every graphic of that group, wherever the graphic is. An outline
// object's world position is read as a position in this rectangle. Only positions, the first UVs and colors survive the
// cut, so it doesn't suit glowing texts and icons.
class UIBooleanHandler : public Component {
	COMPONENT(UIBooleanHandler, Component)
public:
	float BooleanGUIScale = 500;         // canvas units per world unit of the outlines
	Ref<RectTransform> booleanRootPanel; // the graphics below it are rebuilt when the holes change
	int myBooleanGroup = 1;

	void init(bool activate);
	// Makes the holes follow their outline objects. Call it, or bind it to an event, after these have moved.
	void UpdateAnimation() { dirtyAllMeshes(); }

	// Called by the manager, with one transform for each group of loops.
	void onMeshGeneration(std::span<StripGroupTransform> loops, std::span<const Ref<SceneObject>> loopTransforms,
						  const RectTransform& rect, VertexBuilder& builder) const;

protected:
	void OnEnabled() override { init(true); }
	void OnDisabled() override { init(false); }

private:
	void reScanComponents();
	void dirtyAllMeshes() const;

	std::optional<int> registeredGroup_;
	std::optional<std::vector<Ref<Graphic>>> foundGraphics; // collected once, when first enabled
};
