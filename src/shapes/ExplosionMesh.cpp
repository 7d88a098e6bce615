// Splits a mesh into the loose triangles of its explosion.
#include "engine/base/Random.h"
#include "geometry2d/Trigonometry.h"
#include "math/random/ZELRandoms.h"
#include "shapes/ShapeMesher.h"

namespace {
constexpr float _maxTriangleArea = 0.35f; // per unit of explosionTriangleSize
constexpr int MAX_SPLITS = 8;

// Adds three new vertices, shared with no other triangle, and gives them the same center,
// direction, speed and spin so that the triangle can move as one piece.
void FillSplitTriangle(FastMeshData& to, Vec3 p0, Vec3 p1, Vec3 p2) {
	const Vec3 center = (p0 + p1 + p2) / 3;
	const Vec3 normal = Normalized(Cross(Normalized(p1 - p0), Normalized(p2 - p0)));
	const Vec3 spin = ZELRandoms::RandomVector3(3);
	const Vec3 direction = normal + ZELRandoms::RandomVector3(0.4f);
	const float speed = Random::Range(1.96f, 2.1f);
	const int start = to.VertexCount();
	// Sets the three vertices apart with about 1, 0.99 and 0.98 in the second UV coordinate.
	float profile = 1;
	for (Vec3 vertex : {p0, p1, p2}) {
		to.finalVerts.Add(vertex);
		to.finalNormals.Add(normal);
		to.finalUVs.Add({1, profile});
		to.finalUV2s.push_back({direction.x, direction.y, direction.z, speed});
		to.finalUV3s.push_back({center.x, center.y, center.z, 0});
		to.finalUV4s.push_back({spin.x, spin.y, spin.z, 0});
		profile -= 0.01f;
	}
	to.finalIndices.Add(start, start + 1, start + 2);
}

void SplitTriangle(FastMeshData& to, float maxArea, int splits, Vec3 p0, Vec3 p1, Vec3 p2) {
	// A split leaves four pieces, each a quarter of the area: with a limit of 0.35, area 2 becomes
	// 0.5 and then 0.125, so 16 triangles. The split count ends the recursion for huge ones.
	if (splits == 0 || Trigonometry::Area3DTriangle(p0, p1, p2) <= maxArea) {
		FillSplitTriangle(to, p0, p1, p2);
		return;
	}
	const Vec3 m01 = (p0 + p1) * 0.5f, m12 = (p1 + p2) * 0.5f, m20 = (p2 + p0) * 0.5f;
	// The corner order of each piece follows the original, so the normals keep pointing the same
	// way.
	SplitTriangle(to, maxArea, splits - 1, p0, m01, m20);
	SplitTriangle(to, maxArea, splits - 1, p1, m12, m01);
	SplitTriangle(to, maxArea, splits - 1, p2, m20, m12);
	SplitTriangle(to, maxArea, splits - 1, m01, m12, m20);
}
} // namespace

void CreateExplosionMesh(FastMeshData& to, const FastMeshData& from, float explosionTriangleSize) {
	constexpr float WHOLE = 100;
	// From 100 up nothing is split, and each source triangle stays whole.
	const int splits = explosionTriangleSize >= WHOLE ? 0 : MAX_SPLITS;
	for (int i = 0; i < from.IndexCount(); i += 3) {
		const auto vertex = [&](int k) { return from.finalVerts[from.finalIndices[i + k]]; };
		SplitTriangle(to, _maxTriangleArea * explosionTriangleSize, splits, vertex(0), vertex(1), vertex(2));
	}
}
