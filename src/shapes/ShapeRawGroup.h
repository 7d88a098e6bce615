#pragma once

#include "core/runtime/EngBehavior.h"
#include "geometry2d/EdgeStripInfo.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

class ShapeBase;

// One part of a shape: the sources below it, combined in order by 2D booleans into one set of outlines.
class ShapeRawGroup : public EngBehavior {
	COMPONENT(ShapeRawGroup, EngBehavior)
public:
	enum class ExtrudeDetailMode { Weld_Collapsed_Vertices_Only, New_Loop_On_Each_Weld_3D };

	LightningCurve falloff = LightningCurve::Laser1;
	ColorSet color = ColorSet::Green;
	bool imUniqueMaterial = true; // gets its own mesh instead of being batched
	float brightness = 1;
	float power = 1; // accepted in files, without effect
	ExtrudeDetailMode extrudeMode = ExtrudeDetailMode::Weld_Collapsed_Vertices_Only;
	float extrudeGlowSize = 0.0107f; // width of the bevel or glow
	float extrudeMergeThreshold = 0.004f;
	RegionFitMode fitType = RegionFitMode::None;
	Vec2 fitArea{1, 1};
	Vec2 finalScale{1, 1}; // scale and angle apply about the group's local position
	float finalAngle = 0;
	bool mergeFinalVertices = true;
	float mergeVerticesDistance = 1e-6f; // squared

	// The batch key: groups with equal keys share a mesh.
	int GetIdentifier() const { return int(falloff) * 512 + int(extrudeMode) * 256 + int(color) + 1; }

	std::vector<EdgeStripInfo> CreateBooleans() const;
	void forceFreeAll(); // clears the sources' cached outlines

private:
	void Combine(ShapeBase& source, std::vector<EdgeStripInfo>& result) const;
	void MergeNearPoints(std::vector<Vec2>& points) const;
};
