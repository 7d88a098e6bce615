#include "extras/lines/LineRenderers_GPU.h"

#include "engine/objects/Describe.h"
#include "math/ExtensionsVectors.h"
#include "palette/TextureGenerator.h"

DESCRIBE(LineRenderer3D_GPU, (laser, laserWidth), ())
DESCRIBE(LineRenderer3D_GPU_2D, (), ())
DESCRIBE(LineRenderer2D_GPU, (), ())

void LineRenderer3D_GPU::UpdateMeshWithWorldPoints(const Camera&, std::span<const Vec3> worldPoints) {
	EngMesh& mesh = initMesh(TextureGenerator::GetTextureByColor4Type(color, laser));
	if (worldPoints.size() >= 2) process(worldPoints, *mesh.UsedMesh());
}

void LineRenderer3D_GPU::process(std::span<const Vec3> points, Mesh& mesh) { BuildRibbon(points, laserWidth, mesh); }

void LineRenderer3D_GPU::BuildRibbon(std::span<const Vec3> points, float push, Mesh& mesh) {
	ribbon_.Clear();
	ribbon_.Reserve(maxQuadCount * 6);
	const size_t last = points.size() - 2;
	const auto direction = [&](size_t segment) { return Normalized(points[segment + 1] - points[segment]); };
	for (size_t i = 0; i <= last; i++) {
		const Vec3 start = points[i], end = points[i + 1], dir = direction(i);
		const RibbonMesh::Joint in{dir, i > 0 ? direction(i - 1) : dir};
		const RibbonMesh::Joint out{dir, i < last ? direction(i + 1) : dir};
		ribbon_.AddTriangles(ribbon_.VertexCount(), {0, 1, 2, 2, 3, 0, 4, 5, 0, 0, 3, 4});
		ribbon_.AddCenter(start, in);
		ribbon_.AddBorder(start, push, in);
		ribbon_.AddBorder(end, push, out);
		ribbon_.AddCenter(end, out);
		ribbon_.AddBorder(end, -push, out);
		ribbon_.AddBorder(start, -push, in);
	}
	ribbon_.Upload(mesh);
	mesh.bounds = LINE_BOUNDS;
}

void LineRenderer3D_GPU_2D::process(std::span<const Vec3> points, Mesh& mesh) {
	BuildRibbon(points, -laserWidth, mesh);
	farPoints_.clear();
	for (size_t i = 0; i + 1 < points.size(); i++) {
		const Vec4 end = ExtensionsVectors::ToVector4(points[i + 1], 1);
		const Vec4 beyond = ExtensionsVectors::ToVector4(points[i + 1] + (points[i + 1] - points[i]), 1);
		farPoints_.insert(farPoints_.end(), {end, end, beyond, beyond, beyond, end});
	}
	mesh.SetUvs(1, farPoints_);
	mesh.SetUvs(2, std::span<const Vec3>());
}

void LineRenderer2D_GPU::process(std::span<const Vec3> points, Mesh& mesh) {
	LineRenderer3D_GPU::process(points, mesh);
	mesh.bounds.extents = LINE_BOUNDS.extents / 2;
}
