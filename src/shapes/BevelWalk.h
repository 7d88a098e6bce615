#pragma once

#include "geometry2d/EdgeStripInfo.h"
#include "shapes/MesherSettings.h"
#include "shapes/SuperMeshData.h"

// Grows the band round an outline. All corners walk outwards together; where the ways of two neighbours cross, the step
// ends, those that met go on as one, and a fan joins them to where they came from.
class BevelWalk {
public:
	BevelWalk(SuperMeshData& mesh, const MesherSettings& settings, const EdgeStripInfo& outline);

	void Run();
	std::vector<Vec2> Outline() const; // where the corners stand
	int CreateFinalRing();             // the first of its vertices

private:
	struct ExtrudeInfo {
		Vec2 dir; // for each metre of bevel
		Vec2 sourceCoord, extrudedCoord;
		int sourceVertexIndex = 0;
		bool imConvexCorner = false; // points into the outline
		bool imInvalid = false;      // keeps its direction from now on
		float summedDistance = 0;
		std::vector<int> mergedSourceIndices; // corners that met here in this step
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
