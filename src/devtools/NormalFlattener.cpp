#include "devtools/NormalFlattener.h"

#include "core/helpers/SceneObjects.h"
#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "mesh/MeshData.h"

DESCRIBE(debug_normalFlatteniceTest, (smoothMesh, testMaterial, flattenValue), (makeMesh))

void debug_normalFlatteniceTest::makeMesh() {
	if (!Alive(mesh_)) mesh_ = New<Mesh>();
	FindOrAdd<MeshFilter>(Owner()).mesh = mesh_;
	FindOrAdd<MeshRenderer>(Owner()).materials = {testMaterial};

	MeshData smooth;
	smooth.init(&*smoothMesh);
	MeshData flat = MeshData::debugNewTriangleMesh(smooth);
	flat.norms.resize(flat.verts.size());
	for (size_t first = 0; first < flat.verts.size(); first += 3) {
		const Vec3 a = flat.verts[first];
		const Vec3 b = flat.verts[first + 1];
		const Vec3 c = flat.verts[first + 2];
		// Not normalized, so a sliver bends its normals less than a well-shaped triangle.
		const Vec3 faceNormal = Cross(Normalized(b - a), Normalized(c - a));
		for (Vec3& normal : std::span(flat.norms).subspan(first, 3)) normal = Lerp(normal, faceNormal, flattenValue);
	}
	mesh_->SetPositions(flat.verts);
	mesh_->SetNormals(flat.norms);
	mesh_->SetTriangles(flat.indices);
	mesh_->ComputeBounds();
	Log::Error("OBSOLETE triangles SET, use SetTriangle without bounds !");
}
