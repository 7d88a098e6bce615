#include "visuals/effects/LogoLettering.h"

#include "engine/objects/Describe.h"
#include "math/ExtensionsVectors.h"
#include "mesh/FastMeshUpload.h"
#include "mesh/LaserEdgeMesh.h"
#include "mesh/MeshData.h"
#include "mesh/MeshHelper.h"

#include <algorithm>
#include <stdexcept>

RECORD(LogoStroke, x, left, right, closed)
DESCRIBE(LogoLettering, (strokes, height, shear, bevelWidth, depth, metal, edges), ())

namespace {
using ExtensionsVectors::ToVector3XY;
using Loop = std::vector<Vec2>; // a closed outline with the solid on its right

Vec2 RightOf(Vec2 from, Vec2 to) { return Normalized(Vec2{to.y - from.y, from.x - to.x}); }

// Moves every edge into the solid by `distance`, with mitered joints.
Loop Inset(const Loop& loop, float distance) {
	Loop inset;
	for (size_t i = 0, n = loop.size(); i < n; ++i) {
		const Vec2 before = RightOf(loop[(i + n - 1) % n], loop[i]);
		const Vec2 after = RightOf(loop[i], loop[(i + 1) % n]);
		inset.push_back(loop[i] + (before + after) * (distance / (1 + Dot(before, after))));
	}
	return inset;
}

struct LetterBuilder {
	float height, bevelWidth, depth;
	MeshData solid;
	std::vector<Vec3> edgeSegments;

	// Flat shaded, clockwise. The v coordinate runs from the baseline to the top of the letters.
	void AddQuad(const std::array<Vec3, 4>& quad) {
		const Vec3 normal = Normalized(Cross(quad[2] - quad[0], quad[3] - quad[1]));
		for (const int offset : {0, 1, 2, 0, 2, 3}) solid.indices.push_back(solid.VertexCount() + offset);
		for (const Vec3 vertex : quad) {
			solid.verts.push_back(vertex);
			solid.norms.push_back(normal);
			solid.uv1_2.push_back({0, vertex.y / height + 0.5f});
		}
	}

	// Adds the side wall, the bevel and the glowing line of an outline, and returns the outline of the face.
	Loop AddBorder(const Loop& outline) {
		Loop face = Inset(outline, bevelWidth);
		for (size_t i = 0; i < outline.size(); ++i) {
			const size_t next = (i + 1) % outline.size();
			const Vec3 from = ToVector3XY(outline[i], 0);
			const Vec3 to = ToVector3XY(outline[next], 0);
			const Vec3 back{0, 0, depth};
			AddQuad({from + back, to + back, to, from});
			AddQuad({from, to, OnFace(face[next]), OnFace(face[i])});
			edgeSegments.insert(edgeSegments.end(), {from, to});
		}
		return face;
	}

	// A closed stroke has two outlines. An open one has a single outline around both sides.
	void AddStroke(Loop left, Loop right, bool closed) {
		const size_t n = left.size();
		std::ranges::reverse(right);
		if (closed) {
			left = AddBorder(left);
			right = AddBorder(right);
		} else {
			left.insert(left.end(), right.begin(), right.end());
			left = AddBorder(left);
			right.assign(left.begin() + long(n), left.end());
		}
		std::ranges::reverse(right);
		for (size_t i = 0; i < (closed ? n : n - 1); ++i) {
			const size_t next = (i + 1) % n;
			AddQuad({OnFace(left[i]), OnFace(left[next]), OnFace(right[next]), OnFace(right[i])});
		}
	}

	Vec3 OnFace(Vec2 point) const { return ToVector3XY(point, -bevelWidth); }
};
} // namespace

void LogoLettering::OnWake() {
	LetterBuilder builder{height, bevelWidth, depth};
	for (const LogoStroke& stroke : strokes) {
		if (stroke.left.size() < 2 || stroke.left.size() != stroke.right.size())
			throw std::invalid_argument("the rails of a logo stroke need the same number of points, at least two");
		const auto slanted = [&](Loop rail) {
			for (Vec2& point : rail) point = {stroke.x + point.x + shear * point.y, point.y - height / 2};
			return rail;
		};
		builder.AddStroke(slanted(stroke.left), slanted(stroke.right), stroke.closed);
	}

	metal->mesh = New<Mesh>();
	MeshHelper upload;
	upload.SetMesh(metal->mesh);
	upload.SetFrom(&builder.solid, MeshHelper::I_V_UV | MeshHelper::Normals);

	constexpr float CAP_LENGTH = 3.6f; // as long as the glow is wide, which rounds it at the corners
	edges->mesh = New<Mesh>();
	Upload(Bake_LaserEdgeMesh::InitFromEdges(builder.edgeSegments, CAP_LENGTH), *edges->mesh);
}
