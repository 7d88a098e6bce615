// A 2D outline: line segments stored as pairs of points. Rims are swept from it and UI lines are drawn along it. It is
// pooled and reference counted; a reused one keeps its old points until they are set.
#pragma once

#include "core/containers/Recyclable.h"
#include "engine/base/Math.h"

#include <span>
#include <vector>

class MeshData;

class EdgeMesh : public Pooled<EdgeMesh> {
public:
	// Segments chained end to end. A closed strip doesn't repeat its first point.
	struct Strip {
		std::vector<Vec2> points;
		bool isLooped = false;
	};

	static CountedRef<EdgeMesh> NewEdgeMesh();
	static CountedRef<EdgeMesh>
	NewEdgeMesh_ClearRims(std::vector<Vec2>& copyFrom);            // copies the points, then clears the list
	static CountedRef<EdgeMesh> NewEdgeMesh(const MeshData* from); // the edges that lie in the plane z = 0
	static CountedRef<EdgeMesh> NewMerged(const EdgeMesh& e1, const EdgeMesh* e2);
	// The points last passed to NewEdgeMesh_ClearRims, for decorations that follow the previous rim.
	static const std::vector<Vec2>& tempPreviousCreatedRims();
	void recycle() {}

	void init(std::span<const Vec2> copyFromRims);
	void init(const MeshData* data);

	std::span<const Vec2> Rim() const { return rim_; }
	std::span<Vec2> Rim() { return rim_; }
	int RimEdgeCount() const { return int(rim_.size()) / 2; }
	void RimSize(int count) {
		rim_.resize(count);
		loopListInitialized_ = false;
	}
	void rimSet(std::span<const Vec2> points) {
		rim_.assign(points.begin(), points.end());
		loopListInitialized_ = false;
	}

	// Chains the segments into strips. Computed on the first call after init, RimSize or rimSet.
	std::span<const Strip> ContinuousStrips();

	float meshAspect = 1; // width / height
	Vec2 min{-1, -1}, max{1, 1};

private:
	void RestoreDefaults();
	void ProcessMesh2EdgeRim(const MeshData& data);
	void Process2Continuous();

	std::vector<Vec2> rim_;
	std::vector<Strip> strips_; // the first stripCount_ are in use; the rest keep their capacity
	size_t stripCount_ = 0;
	bool loopListInitialized_ = false;
};
