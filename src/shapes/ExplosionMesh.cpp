// Cuts a body into the loose triangles that fly when it bursts.
#include "engine/base/Random.h"
#include "geometry2d/Trigonometry.h"
#include "maths/random/ZELRandoms.h"
#include "shapes/ShapeMesher.h"

namespace {
constexpr float _maxTriangleArea = 0.35f; // for each unit of explosionTriangleSize
constexpr int MAX_SPLITS = 8;

void FillSplitTriangle(FastMeshData& to, Vec3 p0, Vec3 p1, Vec3 p2) {
	const Vec3 centre = (p0 + p1 + p2) / 3, normal = Normalized(Cross(Normalized(p1 - p0), Normalized(p2 - p0)));
	const Vec3 spin = ZELRandoms::RandomVector3(3), flight = normal + ZELRandoms::RandomVector3(0.4f);
	const float speed = Random::Range(1.96f, 2.1f);
	const int start = to.VertexCount();
	float light = 1;
	for (Vec3 corner : {p0, p1, p2}) {
		to.finalVerts.Add(corner);
		to.finalNormals.Add(normal);
		to.finalUVs.Add({1, light});
		to.finalUV2s.push_back({flight.x, flight.y, flight.z, speed});
		to.finalUV3s.push_back({centre.x, centre.y, centre.z, 0});
		to.finalUV4s.push_back({spin.x, spin.y, spin.z, 0});
		light -= 0.01f;
	}
	to.finalIndices.Add(start, start + 1, start + 2);
}

void SplitTriangle(FastMeshData& to, float maxArea, int splits, Vec3 p0, Vec3 p1, Vec3 p2) {
	if (splits == 0 || Trigonometry::Area3DTriangle(p0, p1, p2) <= maxArea) return FillSplitTriangle(to, p0, p1, p2);
	const Vec3 m01 = (p0 + p1) * 0.5f, m12 = (p1 + p2) * 0.5f, m20 = (p2 + p0) * 0.5f;
	SplitTriangle(to, maxArea, splits - 1, p0, m01, m20);
	SplitTriangle(to, maxArea, splits - 1, p1, m12, m01);
	SplitTriangle(to, maxArea, splits - 1, p2, m20, m12);
	SplitTriangle(to, maxArea, splits - 1, m01, m12, m20);
}
}

void CreateExplosionMesh(FastMeshData& to, const FastMeshData& from, float explosionTriangleSize) {
	constexpr float WHOLE = 100;
	const int splits = explosionTriangleSize >= WHOLE ? 0 : MAX_SPLITS;
	for (int i = 0; i < from.IndexCount(); i += 3) {
		const auto corner = [&](int k) { return from.finalVerts[from.finalIndices[i + k]]; };
		SplitTriangle(to, _maxTriangleArea * explosionTriangleSize, splits, corner(0), corner(1), corner(2));
	}
}
