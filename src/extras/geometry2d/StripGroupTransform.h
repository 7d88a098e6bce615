#pragma once

#include "geometry2d/EdgeStripInfo.h"

// Outlines that follow a scene object: given in its space, asked for in that of another.
class StripGroupTransform {
public:
	void InitFromPoints(std::vector<Vec2> points);
	void AppendFromPoints(std::vector<Vec2> points);
	void Init(std::vector<EdgeStripInfo> loops); // broken ones are dropped

	// The places of this group and of what it is laid over; the world's where there is none.
	void UpdateNewMatrices(const Mat4* my, const Mat4* target);

	// Computed anew only after a move.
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
