// An outline in the plane: line segments, given as pairs of points. Rims are swept from it and UI lines drawn with it.
// Pooled and counted; the rim keeps the points of its last user until it is set.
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
	// The points last given to NewEdgeMesh_ClearRims, for decorations that follow the strip before them.
	static const std::vector<Vec2>& tempPreviousCreatedRims();
	void recycle() {}

	void init(std::span<const Vec2> copyFromRims);
	void init(const MeshData* data);

	std::span<const Vec2> Rim() const { return rim_; }
	std::span<Vec2> Rim() { return rim_; }
	int RimEdgeCount() const { return int(rim_.size()) / 2; }
	void RimSize(int count) { rim_.resize(count); }
	void rimSet(std::span<const Vec2> points) { rim_.assign(points.begin(), points.end()); }

	// Chains the segments at the first call after the outline was set up.
	std::span<const Strip> ContinuousStrips();

	float meshAspect = 1; // width / height
	Vec2 min{-1, -1}, max{1, 1};

private:
	void RestoreDefaults();
	void ProcessMesh2EdgeRim(const MeshData& data);
	void Process2Continuous();

	std::vector<Vec2> rim_;
	std::vector<Strip> strips_; // the first stripCount_ are in use, the others keep their memory
	size_t stripCount_ = 0;
	bool loopListInitialized_ = false;
};
