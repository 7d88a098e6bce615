// The cross-section of one strip of light: line segments around the path, placed ring by ring along a bit, and an
// effect that changes their shape on the way. Shapes depend on the place alone, so a strip stands still while the
// player flies.
#pragma once

#include "mesh/EdgeMesh.h"

#include <span>

namespace LerperBaker {
struct StoredLerp;
}

class RimSetup : public Pooled<RimSetup> {
public:
	enum class RimEffectType {
		None,
		Scale,   // swells in the middle of each bit; the power is its size
		Roll,    // turns 5 degrees a bit
		Splines, // each segment swings around the path by itself
		Slide,   // all segments move along themselves; the power is how far
		Width    // segments widen and narrow; the power is how much
	};

	static CountedRef<RimSetup> NewRimSetup();
	// Takes the points out of the list, in pairs.
	static CountedRef<RimSetup> NewRimSetup(std::vector<Vec2>& rims) {
		CountedRef<RimSetup> rim = NewRimSetup();
		rim->EdgeMesh_Recycled = EdgeMesh::NewEdgeMesh_ClearRims(rims);
		return rim;
	}
	void recycle() { EdgeMesh_Recycled = nullptr; }

	int RimVertexCount() const { return 2 * RimEdgeCount(); }
	int RimEdgeCount() const { return EdgeMesh_Recycled ? EdgeMesh_Recycled->RimEdgeCount() : 0; }
	// How many rings fit behind the first one into that many vertices.
	int MaxFullLoops4VertexCount(int maxVertexCount) const;

	void SetEffectTransform(RimEffectType type, float power);

	// Works out how much of the circle around the path the rim covers.
	void ProcessLightingData();
	float rimTotalFillArea = 0; // 1 = all of it

	// One ring: the points as they are in the cross-section there, and where they are in the world.
	void TransformRim(const LerperBaker::StoredLerp& sample, std::span<Vec3> to, std::span<Vec2> trim) const;

	CountedRef<EdgeMesh> EdgeMesh_Recycled;

private:
	void Deform(float bitLerp, int bitNumber, std::span<Vec2> trim) const;

	RimEffectType effectType_ = RimEffectType::None;
	float effectPower_ = 0;
};
