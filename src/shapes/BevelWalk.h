#pragma once

#include "geometry2d/EdgeStripInfo.h"
#include "shapes/MesherSettings.h"
#include "shapes/SuperMeshData.h"

// Builds the bevel by offsetting an outline. All corners move outwards together; where the paths of two neighbors
// cross, the step ends, the corners that met are merged, and a triangle fan joins them to their previous positions.
class BevelWalk {
public:
	BevelWalk(SuperMeshData& mesh, const MesherSettings& settings, const EdgeStripInfo& outline);

	void Run();
	std::vector<Vec2> Outline() const; // the current offset outline
	int CreateFinalRing();             // returns the index of its first vertex

private:
	struct ExtrudeInfo {
		Vec2 dir; // offset per meter of bevel width
		Vec2 sourceCoord, extrudedCoord;
		int sourceVertexIndex = 0;
		bool imConvexCorner = false; // despite the name: points into the outline
		bool imInvalid = false;      // its direction is frozen
		float summedDistance = 0;
		std::vector<int> mergedSourceIndices; // vertices merged into this corner in the current step
	};

	ExtrudeInfo& GetAt(int i);
	void CalcDirections();
	void Walk(float distance);
	float FindFirstCrossing(float distance);
	float DistanceToEdge(int i, Vec2 p);
	void MergeClosestPoints();
	void AddFans(float distance);
	void InvalidateSunkenCorners();
	float CalcVertexExtrudeLerp(float distance) const;

	SuperMeshData& mesh_;
	const MesherSettings& settings_;
	std::vector<ExtrudeInfo> corners_;
};
