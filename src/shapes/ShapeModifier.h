#pragma once

#include "shapes/ShapeBase.h"

// Deforms and chamfers what its group has merged so far. Later sources are not affected.
class ShapeModifier : public ShapeBase {
	COMPONENT(ShapeModifier, ShapeBase)
public:
	enum class EffectType { Rotate, Shear_OBSOLETE, Squeeze_Linear, Bevel_OBSOLETE, SeparateX };
	enum class BevelMode { None, RelativeRadiusToLineLength, AbsoluteRadius };

	EffectType effectType = EffectType::Rotate; // Rotate adds nothing: rotateValue and shearPower always apply
	bool flipAxis = false;
	float effectCenter = 0; // 0..1 across the bounding box
	float rotateValue = 0;  // about the modifier's position
	float shearPower = 0;
	Vec2 squeezeParameters{0.2f, 0.8f}; // width factors at both ends; for SeparateX, x is the shift of each half
	bool removeLineVertices = true;
	float removeStraightAngleThreshold = 0.5f;
	bool doInitialVertexMerging = true;
	float mergeInitialVerticesDistance = 0.0016f;
	BevelMode bevelMode = BevelMode::None;
	float bevelConvexAnglesBiggerThan = 50, bevelConcaveAnglesBiggerThan = 50;
	int bevelSegments = 1;
	float bevelRadius = 0.018f, bevelRadiusScale = 1;
	float bevelRadiusLimit = 0.5f; // a fraction of the adjacent edges, or a length with AbsoluteRadius
	bool doFinalVertexMerging = true;
	float mergeFinalVerticesDistance = 0.0067f;
	bool debugEnableBoxKiller = false;
	Vec2 debugKillBoxCenter, debugKillBoxSize{1, 1};
	float effectValue = 0, bevelSegmentsPerRad = 10; // accepted in files, without effect

	std::string FindFault() const override;
	void Evaluate(std::vector<EdgeStripInfo>& loops, Vec2 position) const;

private:
	void DoBevel(EdgeStripInfo& loop) const;
	void AddBeveledCorner(Vec2 before, Vec2 at, Vec2 after, std::vector<Vec2>& points) const;
	void MergePoints(std::vector<Vec2>& points, float distance) const;
	void RemoveVerticesOnStraightLines(std::vector<Vec2>& points) const;
};
