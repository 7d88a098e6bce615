// The members of MeshData that derive data from its geometry: edges, normals, UVs and tangents.
#include "math/Vec3D.h"
#include "math/ZELVectors.h"
#include "mesh/MeshData.h"

#include <algorithm>
#include <cmath>
#include <unordered_set>

using EdgeInfo = MeshData::EdgeInfo;

EdgeInfo& EdgeInfo::Fill(int from, int to, float width0, float width1, std::span<const Vec3> verts) {
	p0 = from;
	p1 = to;
	scale0 = width0;
	scale1 = width1;
	CalcVectors(verts[from], verts[to]);
	return *this;
}

void EdgeInfo::CalcVectors(Vec3 start, Vec3 end) {
	dir = Normalized(end - start);
	right = ZELVectors::PerpendicularVector(dir);
}

namespace {

// Drops edges with the same end positions as an earlier one, as on seams. It splits space recursively until few enough
// edges remain to compare them pairwise.
class EdgeMerger {
public:
	explicit EdgeMerger(std::span<const Vec3> verts) : verts_(verts) {}

	std::vector<EdgeInfo> Merge(const std::vector<EdgeInfo>& edges) {
		Split(edges, 0);
		return std::move(merged_);
	}

private:
	static constexpr size_t ComparedEdges = 200, MaximumEdges = 10000;

	Vec3 Start(const EdgeInfo& edge) const { return verts_[edge.p0]; }
	Vec3 End(const EdgeInfo& edge) const { return verts_[edge.p1]; }

	void Split(const std::vector<EdgeInfo>& edges, int direction) {
		Vec3 min{99999, 99999, 99999}, max{-99999, -99999, -99999};
		for (const EdgeInfo& edge : edges) {
			min = Min(min, Min(Start(edge), End(edge)));
			max = Max(max, Max(Start(edge), End(edge)));
		}
		const Vec3 middle = (min + max) * 0.5f;
		const auto along = [axis = direction % 3](Vec3 v) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; };
		std::vector<EdgeInfo> low, high;
		for (const EdgeInfo& edge : edges) {
			const bool isLow = along(Start(edge)) <= along(middle) && along(End(edge)) <= along(middle);
			(isLow ? low : high).push_back(edge);
		}
		const bool halved = !low.empty() && !high.empty();
		// The order of the edges rests on this: the low half is split along the same axis again, the high half then
		// along the next one.
		if (halved && low.size() > ComparedEdges)
			Split(low, direction++);
		else
			Compare(low);
		if (halved && high.size() > ComparedEdges)
			Split(high, direction);
		else
			Compare(high);
	}

	void Compare(const std::vector<EdgeInfo>& edges) {
		for (const EdgeInfo& edge : edges) {
			const Vec3 start = Start(edge), end = End(edge);
			const bool known = std::any_of(merged_.begin(), merged_.end(), [&](const EdgeInfo& other) {
				return (Same(start, Start(other)) && Same(end, End(other))) ||
					   (Same(start, End(other)) && Same(end, Start(other)));
			});
			if (!known && merged_.size() < MaximumEdges) merged_.push_back(edge);
		}
	}

	std::span<const Vec3> verts_;
	std::vector<EdgeInfo> merged_;
};

// The tangent frame is computed in double: thin triangles cancel out in single precision.
Vec3D UnitOrZero(Vec3D v) {
	const double length = Length(v);
	return length > 1e-10 ? v * (1 / length) : Vec3D{};
}

struct TangentInfo {
	Vec3D tangent, binormal;
};

TangentInfo TriangleTangentBasis(const Vec3D (&p)[3], const Vec2 (&uv)[3]) {
	const Vec3D e1 = p[1] - p[0], e2 = p[2] - p[0];
	const double du1 = double{uv[1].x} - uv[0].x, du2 = double{uv[2].x} - uv[0].x;
	const double dv1 = double{uv[1].y} - uv[0].y, dv2 = double{uv[2].y} - uv[0].y;
	const double det = du1 * dv2 - du2 * dv1;
	if (std::abs(det) < 1e-8) return {};
	const double r = 1 / det;
	return {UnitOrZero(e1 * (r * dv2) - e2 * (r * dv1)) * std::abs(det),
			UnitOrZero(e2 * (r * du1) - e1 * (r * du2)) * std::abs(det)};
}

double CornerAngle(const Vec3D (&p)[3], int corner) {
	const Vec3D a = UnitOrZero(p[(corner + 1) % 3] - p[corner]);
	const Vec3D b = UnitOrZero(p[(corner + 2) % 3] - p[corner]);
	return std::acos(std::clamp(Dot(a, b), -1.0, 1.0));
}

// The two world axes closest to the surface's plane, for triangles with degenerate UVs.
void FallbackAxes(Vec3 normal, Vec3& first, Vec3& second) {
	const Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};
	const float dR = std::abs(normal.x), dU = std::abs(normal.y), dF = std::abs(normal.z);
	if (dR <= dF && dR <= dU) {
		first = right;
		second = dU <= dF ? up : forward;
	} else if (dU <= dF && dR >= dU) {
		first = up;
		second = dR <= dF ? right : forward;
	} else {
		first = forward;
		second = dR <= dU ? right : up;
	}
}

Vec4 OrthogonalizeTangent(const TangentInfo& info, Vec3 normal) {
	const Vec3D n(normal);
	const Vec3D flatTangent = info.tangent - n * Dot(n, info.tangent);
	Vec3 t = Vec3(UnitOrZero(flatTangent));
	const Vec3D flatBinormal = info.binormal - n * Dot(n, info.binormal) - Vec3D(t) * Dot(info.binormal, flatTangent);
	Vec3 b = Vec3(UnitOrZero(flatBinormal));
	if (Length(flatTangent) <= 1e-6 || Length(flatBinormal) <= 1e-6) {
		Vec3 first, second;
		FallbackAxes(normal, first, second);
		const Vec3 tangent = first - normal * Dot(normal, first);
		t = Normalized(tangent);
		b = Normalized(second - normal * Dot(normal, second) - t * Dot(tangent, second));
	}
	return {t.x, t.y, t.z, Dot(Cross(normal, t), b) > 0 ? 1.0f : -1.0f};
}

} // namespace

std::span<const EdgeInfo> MeshData::CreateUniqueEdgesList() {
	if (!cachedEdgeList.empty()) return cachedEdgeList;
	std::vector<EdgeInfo> edges;
	std::unordered_set<uint64_t> known;
	for (size_t i = 0; i + 3 <= indices.size(); i += 3) {
		for (size_t corner = 0; corner < 3; corner++) {
			const auto [low, high] = std::minmax({indices[i + corner], indices[i + (corner + 1) % 3]});
			if (known.insert(static_cast<uint64_t>(low) << 32 | static_cast<uint32_t>(high)).second)
				edges.push_back({.p0 = low, .p1 = high});
		}
	}
	cachedEdgeList = EdgeMerger(verts).Merge(edges);
	for (EdgeInfo& edge : cachedEdgeList) edge.CalcVectors(verts[edge.p0], verts[edge.p1]);
	return cachedEdgeList;
}

Vec3 MeshData::calcNormal(Vec3 a, Vec3 b, Vec3 c) { return Normalized(Cross(Normalized(b - a), Normalized(c - a))); }

float MeshData::area(Vec3 a, Vec3 b, Vec3 c) {
	const float ab = Length(b - a), bc = Length(c - b), ca = Length(a - c);
	const float half = (ab + bc + ca) / 2;
	return std::sqrt(std::max(half * (half - ab) * (half - bc) * (half - ca), 0.0f));
}

void MeshData::CalcFlatNormals() {
	norms.resize(verts.size());
	for (size_t i = 0; i + 3 <= indices.size(); i += 3) {
		const auto a = indices[i], b = indices[i + 1], c = indices[i + 2];
		norms[a] = norms[b] = norms[c] = calcNormal(verts[a], verts[b], verts[c]);
	}
}

void MeshData::CalcSmoothNormals(float) { CalcFlatNormals(); }

void MeshData::CalcAreaUVs(int subMesh, float areaScale) {
	const std::vector<int>& triangles = subIndices.size() > 1 ? subIndices.at(subMesh) : indices;
	uv1_2.resize(verts.size());
	for (size_t i = 0; i + 3 <= triangles.size(); i += 3) {
		const Vec3 p0 = verts[triangles[i]], p1 = verts[triangles[i + 1]], p2 = verts[triangles[i + 2]];
		const Vec3 center = (p0 + p1 + p2) * (1 / 3.0f);
		const Quat toPlane = Inverse(LookRotation(calcNormal(p0, p1, p2)));
		const float scale = area(p0, p1, p2) * 3 * areaScale;
		for (size_t corner = i; corner < i + 3; corner++) {
			const auto vertex = triangles[corner];
			const Vec3 flat = toPlane * Normalized(verts[vertex] - center);
			uv1_2[vertex] = {flat.x * scale + 0.5f, flat.y * scale + 0.5f};
		}
	}
}

void MeshData::CalcTangents() {
	uv1_2.resize(verts.size());
	// A shared vertex keeps the frame of its last triangle.
	std::vector<TangentInfo> frames(verts.size());
	for (size_t i = 0; i + 3 <= indices.size(); i += 3) {
		Vec3D p[3];
		Vec2 uv[3];
		for (size_t corner = 0; corner < 3; corner++) {
			p[corner] = Vec3D(verts[indices[i + corner]]);
			uv[corner] = uv1_2[indices[i + corner]];
		}
		const TangentInfo basis = TriangleTangentBasis(p, uv);
		for (int corner = 0; corner < 3; corner++) {
			const double angle = CornerAngle(p, corner);
			frames[indices[i + static_cast<size_t>(corner)]] = {UnitOrZero(basis.tangent * angle),
																UnitOrZero(basis.binormal * angle)};
		}
	}
	tangs.resize(verts.size());
	for (size_t i = 0; i < verts.size(); i++) tangs[i] = OrthogonalizeTangent(frames[i], norms.at(i));
}
