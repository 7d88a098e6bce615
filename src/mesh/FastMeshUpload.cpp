#include "mesh/FastMeshUpload.h"

#include "engine/render/Mesh.h"
#include "mesh/FastMeshData.h"

void Upload(const FastMeshData& from, Mesh& to) {
	to.SetPositions(from.finalVerts.Filled());
	to.SetUvs(0, from.finalUVs.Filled());
	to.SetUvs(1, std::span(from.finalUV2s));
	to.SetUvs(2, std::span(from.finalUV3s));
	to.SetUvs(3, std::span(from.finalUV4s));
	to.SetNormals(from.finalNormals.Filled());
	to.SetColors(from.finalColors.Filled());
	to.SetTriangles(from.finalIndices.Filled());
}
