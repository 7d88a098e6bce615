#pragma once

#include <span>

#include "geometry2d/EdgeStripInfo.h"
#include "mesh/FastMeshData.h"

class Mesh;
class MeshData;
class StripGroupTransform;
struct UIVertex;

namespace Boolean2D {
// Cuts outlines, as merged by EdgeTools::MergeAll, out of a mesh that is flat in x and y. Clockwise outlines drill
// holes; a counter-clockwise one keeps the part of a crossed triangle that it encloses. A cut triangle becomes
// degenerate, and its remains are appended with interpolated UVs and colors.
void DrillWith(FastMeshData& mesh, std::span<const EdgeStripInfo> finalLoopsMerged);

// A mesh that is loaded once and may be drilled any number of times. It keeps positions, the first UVs and colors.
class TriangleGroup {
public:
	void InitFromUIStream(std::span<const UIVertex> stream); // three vertices per triangle
	void InitFromMesh(const Mesh& mesh);
	void InitFromMesh(const MeshData& mesh);

	// Whether the group's box is apart from the mesh's. Boxes that touch are not.
	bool IsOutside(const StripGroupTransform& testGroup) const;
	// Merges the outlines of the groups that may touch the mesh. Returns false if they can't be merged.
	bool StartDrill(std::span<const StripGroupTransform> booleanGroups, std::vector<EdgeStripInfo>& outFinal) const;
	// The loaded mesh without the areas of these outlines. Valid until the next call.
	const FastMeshData& DrillWith(std::span<const EdgeStripInfo> finalLoopsMerged);

private:
	void CalcOOBB();

	FastMeshData original_, finalMeshData;
	OOBB_2D_Thin oobb;
};
} // namespace Boolean2D
