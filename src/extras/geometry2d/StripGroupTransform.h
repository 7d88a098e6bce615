#pragma once

#include "geometry2d/EdgeStripInfo.h"

// Outlines that follow a scene object: given in its local space, read in the space of a target.
class StripGroupTransform {
public:
	void InitFromPoints(std::vector<Vec2> points);
	void AppendFromPoints(std::vector<Vec2> points);
	void Init(std::vector<EdgeStripInfo> loops); // invalid loops are dropped

	// The world matrices of this group and of its target; null means identity.
	void UpdateNewMatrices(const Mat4* my, const Mat4* target);

	// Recomputed only after a change.
	const std::vector<EdgeStripInfo>& GetStrips() const;
	const OOBB_2D_Thin& FullOOBB() const;

private:
	void PrecalcNewEdgeTransforms() const;

	std::vector<EdgeStripInfo> original_;
	Mat4 matrixCombined_;
	mutable bool isMatricesChanged_ = true;
	mutable std::vector<EdgeStripInfo> myStrips_;
	mutable OOBB_2D_Thin fullOOBB_;
};
