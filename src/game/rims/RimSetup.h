// The cross-section of a rim (a glowing band along the tunnel): line segments around the path, extruded ring by ring
// along a bit, plus an effect that deforms them. The shape depends only on the position along the path, so a rim stands
// still while the player flies.
#pragma once

#include "mesh/EdgeMesh.h"

#include <span>

namespace LerperBaker {
struct StoredLerp;
} // namespace LerperBaker

class RimSetup : public Pooled<RimSetup> {
public:
	enum class RimEffectType {
		None,
		Scale,   // swells in the middle of each bit; the power is the amount
		Roll,    // rotates 5 degrees per bit
		Splines, // each segment swings around the path independently
		Slide,   // segments slide along their own direction; the power is the distance
		Width    // segments widen and narrow; the power is the amount
	};

	static CountedRef<RimSetup> NewRimSetup();
	// Consumes `rims`: each pair of points is one segment.
	static CountedRef<RimSetup> NewRimSetup(std::vector<Vec2>& rims) {
		CountedRef<RimSetup> rim = NewRimSetup();
		rim->EdgeMesh_Recycled = EdgeMesh::NewEdgeMesh_ClearRims(rims);
		return rim;
	}
	void recycle() { EdgeMesh_Recycled = nullptr; }

	int RimVertexCount() const { return 2 * RimEdgeCount(); }
	int RimEdgeCount() const { return EdgeMesh_Recycled ? EdgeMesh_Recycled->RimEdgeCount() : 0; }
	// The number of rings after the first that fit into a vertex budget.
	int MaxFullLoops4VertexCount(int maxVertexCount) const;

	void SetEffectTransform(RimEffectType type, float power);
	bool IsTwisted() const { return effectType_ == RimEffectType::Splines; } // each segment turns along the path

	// Computes rimTotalFillArea.
	void ProcessLightingData();
	float rimTotalFillArea = 0; // fraction of the full circle around the path that the rim covers

	// Computes one ring: `trim` receives its points in the cross-section, `to` in world space.
	void TransformRim(const LerperBaker::StoredLerp& sample, std::span<Vec3> to, std::span<Vec2> trim) const;

	CountedRef<EdgeMesh> EdgeMesh_Recycled;

private:
	void Deform(float bitLerp, int bitNumber, std::span<Vec2> trim) const;

	RimEffectType effectType_ = RimEffectType::None;
	float effectPower_ = 0;
};
