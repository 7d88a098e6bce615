#pragma once

#include <array>
#include <vector>

#include "engine/base/Math.h"
#include "shapes/MesherSettings.h"

// A vertex under construction, with the inputs for its UVs.
struct SuperVertex {
	Vec3 Position, Normal_Smooth;
	Vec2 lighting = {1, 1};   // flat shapes: UV into the lookup texture (brightness, profile)
	Vec2 glow;                // flat shapes: the direction in which the vertex moves as the glow widens
	float DistanceToEdge = 0; // 1 on a glowing edge, falling to 0 at 5 m
	float LoopAroundLerp = 0; // 0..1 around its ring
	float BevelLerp = 0;      // 0 on the outline, 1 on the rim
	float ExtrusionLerp = 0;  // grows from ring to ring, and exceeds 1 on the last of several
	float InsetAroundLerp = 0, InsetLengthLerp = 0;
};

// A triangle, a quad, or a flat polygon of many triangles. Clockwise when seen from outside.
struct SuperFace {
	enum class Kind { Removed, Triangle, Quad, FrontFace };
	enum class Region { FrontFace, Bevel, Extrusion, Inset };

	Kind kind = Kind::Removed;
	Region region = Region::FrontFace;
	bool imMirrored = false;
	bool imFlat = false; // shaded with the face normal, whatever the smoothing
	int BevelSegmentID = -1, ExtrusionLoopID = -1, ExtrusionSegmentID = -1;
	std::array<int, 4> vertices{}; // of triangles and quads
	std::vector<int> polygon;      // a front face's triangle list

	int VertexCount() const { return kind == Kind::Quad ? 4 : kind == Kind::Triangle ? 3 : 0; }
};

// The working mesh: faces that record which step of the mesher made them.
class SuperMeshData {
public:
	std::vector<SuperVertex> Verts;
	std::vector<SuperFace> faces;

	int VertexCount() const { return int(Verts.size()); }
	Vec3 At(int vertex) const { return Verts[vertex].Position; }

	SuperFace& AddTriangle(int a, int b, int c, SuperFace::Region region);
	SuperFace& AddQuad(int a, int b, int c, int d, SuperFace::Region region);
	SuperFace& AddFrontFace(std::vector<int> triangles, SuperFace::Region region);
	void CreatePrimitive(PrimitiveTypes type); // replaces the whole mesh

	template<class Action> void ForEachTriangle(const SuperFace& face, Action action) const {
		if (face.kind == SuperFace::Kind::FrontFace)
			for (size_t i = 0; i < face.polygon.size(); i += 3)
				action(face.polygon[i], face.polygon[i + 1], face.polygon[i + 2]);
		if (face.VertexCount() >= 3) action(face.vertices[0], face.vertices[1], face.vertices[2]);
		if (face.VertexCount() == 4) action(face.vertices[0], face.vertices[2], face.vertices[3]);
	}
	Vec3 NormalOf(const SuperFace& face) const;
	// The vertex indices around the face, in winding order. For a front face, its first border loop.
	std::vector<int> OutlineOf(const SuperFace& face) const;

	void SmoothNormals();
	void RealignMesh(Vec3 posOffset, Quat rotOffset, float scale);
	void GetMinMaxXYZ(Vec3& min, Vec3& max) const;
};
