// Converts the working mesh into the render mesh. Every face gets its own vertices, so that normals and UVs can differ
// across an edge.
#include <algorithm>
#include <cmath>

#include "shapes/ShapeMesher.h"

namespace {
// Computes the UVs of one face.
class FaceMapping {
public:
	FaceMapping(const SuperMeshData& mesh, const SuperFace& face, const SingleMeshValues& solid)
		: mesh_(mesh), face_(face), solid_(solid) {}

	// Projects a flat polygon along the dominant axis of its normal.
	std::vector<Vec2> OfPolygon(const std::vector<int>& vertices, Vec3 normal) const {
		std::vector<Vec2> uvs;
		for (int index : vertices) {
			const Vec3 p = mesh_.At(index);
			const float x = std::abs(normal.x), y = std::abs(normal.y), z = std::abs(normal.z);
			uvs.push_back(z >= x && z >= y ? Vec2{p.x, p.y} : y >= x ? Vec2{p.x, p.z} : Vec2{p.z, p.y});
		}
		const bool isFlipped = face_.imMirrored && solid_.flipBackFace;
		const OOBB_2D_Thin box(uvs);
		for (Vec2& uv : uvs) {
			switch (solid_.uvFrontMode) {
			case UVCreationMode1::FitEachFace:
				uv = {box.Width() > 0 ? (uv.x - box.Left()) / box.Width() : 0.5f,
					  box.Height() > 0 ? (uv.y - box.Bot()) / box.Height() : 0.5f};
				if (isFlipped) uv.x = 1 - uv.x;
				break;
			case UVCreationMode1::World:
				uv = {uv.x * solid_.uvWorldScale.x * (isFlipped ? -1.0f : 1.0f), uv.y * solid_.uvWorldScale.y};
				break;
			default: uv = {1, 1}; continue;
			}
			Mesh_Helpers::ScaleUV(uv, solid_.flipFaceUV);
		}
		return uvs;
	}

	// u runs around the mesh, v from front to back or into the inset.
	Vec2 OfVertex(int i) const {
		const SuperVertex& vertex = mesh_.Verts[face_.vertices[i]];
		const bool isFar = i == 1 || i == 2, isNext = i >= 2; // of sides; insets have their corners the other way round
		Vec2 uv, flip;
		switch (face_.region) {
		case SuperFace::Region::Extrusion:
			uv = ByMode(solid_.uvExtrudeMode, {isNext ? 1.0f : 0, isFar ? 1.0f : 0},
						{Around(i, &SuperVertex::LoopAroundLerp), vertex.ExtrusionLerp});
			flip = solid_.flipExtrudeUV;
			break;
		case SuperFace::Region::Inset:
			uv = ByMode(solid_.uvInsetMode, {isFar ? 1.0f : 0, isNext ? 1.0f : 0},
						{Around(i, &SuperVertex::InsetAroundLerp), vertex.InsetLengthLerp});
			if (solid_.uvInsetMode == UVCreationMode3::RunAround) std::swap(uv.x, uv.y);
			flip = solid_.flipInsetUV;
			break;
		case SuperFace::Region::Solid:
			uv = {isNext ? 1.0f : 0, isFar ? 1.0f : 0};
			flip = {1, 1};
			break;
		default:
			uv = {solid_.uvBevelMode == UVCreationMode2::RunAround ? Around(i, &SuperVertex::LoopAroundLerp)
				  : isNext                                         ? 1.0f
																   : 0,
				  vertex.BevelLerp};
			flip = solid_.flipBevelUV;
		}
		Mesh_Helpers::ScaleUV(uv, flip);
		return uv;
	}

private:
	static Vec2 ByMode(UVCreationMode3 mode, Vec2 quad, Vec2 run) {
		switch (mode) {
		case UVCreationMode3::QuadsStretchedFullLength: return {quad.x, run.y};
		case UVCreationMode3::RunAround: return {run.x, quad.y};
		case UVCreationMode3::RunAroundStretchedFullLength: return run;
		default: return quad;
		}
	}

	// Seam fix: where a ring closes, its first vertex gets 1 instead of 0.
	float Around(int i, float SuperVertex::*lerp) const {
		const float own = mesh_.Verts[face_.vertices[i]].*lerp;
		for (int k = 0; k < face_.VertexCount(); k++)
			if (mesh_.Verts[face_.vertices[k]].*lerp - own > 0.5f) return 1;
		return own;
	}

	const SuperMeshData& mesh_;
	const SuperFace& face_;
	const SingleMeshValues& solid_;
};

void AppendVertex(FastMeshData& to, const SuperVertex& vertex, Vec2 uv, Vec3 normal, Vec3 flatNormal) {
	to.finalVerts.Add(vertex.Position);
	to.finalUVs.Add(uv);
	to.finalUV2s.push_back({0, 0, 0, vertex.DistanceToEdge});
	to.finalUV3s.push_back({flatNormal.x, flatNormal.y, flatNormal.z, 0});
	to.finalNormals.Add(normal);
}

// The triangles of solids are divided at their middle, so that all their borders lie on the texture's border.
void AppendSolidTriangle(FastMeshData& to, const SuperMeshData& mesh, const SuperFace& face, Vec3 normal) {
	SuperVertex middle;
	for (int i = 0; i < 3; i++) {
		const SuperVertex& index = mesh.Verts[face.vertices[i]];
		middle.Position += index.Position / 3;
		middle.DistanceToEdge += index.DistanceToEdge / 3;
	}
	for (int i = 0; i < 3; i++) {
		const int start = to.VertexCount();
		AppendVertex(to, mesh.Verts[face.vertices[i]], {0, 0}, normal, normal);
		AppendVertex(to, mesh.Verts[face.vertices[(i + 1) % 3]], {1, 0}, normal, normal);
		AppendVertex(to, middle, {0.5f, 0.5f}, normal, normal);
		to.finalIndices.Add(start, start + 1, start + 2);
	}
}

void AppendSolidFace(FastMeshData& to, const SuperMeshData& mesh, const SuperFace& face,
					 const SingleMeshValues& solid) {
	const Vec3 flat = mesh.NormalOf(face);
	const FaceMapping mapping(mesh, face, solid);
	const int start = to.VertexCount();
	if (face.kind == SuperFace::Kind::FrontFace) {
		std::vector<int> vertices = face.polygon;
		std::ranges::sort(vertices);
		vertices.erase(std::unique(vertices.begin(), vertices.end()), vertices.end());
		const std::vector<Vec2> uvs = mapping.OfPolygon(vertices, flat);
		for (size_t i = 0; i < vertices.size(); i++) AppendVertex(to, mesh.Verts[vertices[i]], uvs[i], flat, flat);
		for (int index : face.polygon)
			to.finalIndices.Add(start + int(std::ranges::lower_bound(vertices, index) - vertices.begin()));
		return;
	}
	if (face.region == SuperFace::Region::Solid && face.kind == SuperFace::Kind::Triangle)
		return AppendSolidTriangle(to, mesh, face, flat);
	for (int i = 0; i < face.VertexCount(); i++) {
		const SuperVertex& vertex = mesh.Verts[face.vertices[i]];
		const float flatness = solid.normalSmoothing == NormalMode::Ignore ? 1 : solid.normalFlatness;
		AppendVertex(to, vertex, mapping.OfVertex(i), Normalized(Lerp(vertex.Normal_Smooth, flat, flatness)), flat);
	}
	to.finalIndices.Add(start, start + 1, start + 2);
	if (face.kind == SuperFace::Kind::Quad) to.finalIndices.Add(start, start + 2, start + 3);
}

void AppendFlatShape(FastMeshData& to, const SuperMeshData& mesh, const FlatShapeValues& flat) {
	const int start = to.VertexCount();
	for (const SuperVertex& vertex : mesh.Verts) {
		to.finalVerts.Add(vertex.Position);
		to.finalUVs.Add(vertex.lighting);
		to.finalUV2s.push_back({vertex.glow.x, vertex.glow.y, 0, 0});
	}
	for (const SuperFace& face : mesh.faces) {
		if (face.region == SuperFace::Region::FrontFace && flat.killFrontFaceNGON) continue;
		mesh.ForEachTriangle(face, [&](int a, int b, int c) { to.finalIndices.Add(start + a, start + b, start + c); });
	}
}
}

void AppendFaces(FastMeshData& to, const SuperMeshData& mesh, const MesherSettings& settings) {
	if (!settings.solid) return AppendFlatShape(to, mesh, settings.flat);
	for (const SuperFace& face : mesh.faces)
		if (face.kind != SuperFace::Kind::Removed) AppendSolidFace(to, mesh, face, *settings.solid);
}
