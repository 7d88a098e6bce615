#pragma once

#include "shapes/ShapeBase.h"

// Bends what its group has merged so far; the sources after it stay as they are. Gives outlines their cut corners.
class ShapeModifier : public ShapeBase {
	COMPONENT(ShapeModifier, ShapeBase)
public:
	enum class EffectType { Rotate, Shear_OBSOLETE, Squeeze_Linear, Bevel_OBSOLETE, SeparateX };
	enum class BevelMode { None, RelativeRadiusToLineLength, AbsoluteRadius };

	EffectType effectType = EffectType::Rotate;
	bool flipAxis = false;
	float effectCenter = 0; // 0..1 of the box
	float rotateValue = 0;  // round the modifier's place
	float shearPower = 0;
	Vec2 squeezeParameters{0.2f, 0.8f}; // widths at the two ends; for SeparateX how far the halves move apart
	bool removeLineVertices = true;
	float removeStraightAngleThreshold = 0.5f;
	bool doInitialVertexMerging = true;
	float mergeInitialVerticesDistance = 0.0016f;
	BevelMode bevelMode = BevelMode::None;
	float bevelConvexAnglesBiggerThan = 50, bevelConcaveAnglesBiggerThan = 50;
	int bevelSegments = 1;
	float bevelRadius = 0.018f, bevelRadiusScale = 1;
	float bevelRadiusLimit = 0.5f; // as a part of the sides beside the corner, or absolute
	bool doFinalVertexMerging = true;
	float mergeFinalVerticesDistance = 0.0067f;
	bool debugEnableBoxKiller = false;
	Vec2 debugKillBoxCenter, debugKillBoxSize{1, 1};
	float effectValue = 0, bevelSegmentsPerRad = 10; // read by nothing

	std::string FindFault() const override;
	void Evaluate(std::vector<EdgeStripInfo>& loops, Vec2 place) const;

private:
	void DoBevel(EdgeStripInfo& loop) const;
	void AddBevelledCorner(Vec2 before, Vec2 at, Vec2 after, std::vector<Vec2>& points) const;
	void MergePoints(std::vector<Vec2>& points, float distance) const;
	void RemoveVerticesOnStraightLines(std::vector<Vec2>& points) const;
};
