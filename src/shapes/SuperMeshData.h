#pragma once

#include <array>
#include <vector>

#include "engine/base/Math.h"
#include "shapes/MesherSettings.h"

// A corner of the body while it is built, with what the texture places are made of.
struct SuperVertex {
	Vec3 Position, Normal_Smooth;
	Vec2 lighting = {1, 1};   // flat shapes: brightness column and row of the light texture
	Vec2 glow;                // flat shapes: where the corner moves when the glow widens
	float DistanceToEdge = 0; // 1 on a glowing edge, 0 from 5 metres on
	float LoopAroundLerp = 0; // the way round its ring
	float BevelLerp = 0;      // 0 on the outline, 1 on the rim
	float ExtrusionLerp = 0;
	float InsetAroundLerp = 0, InsetLengthLerp = 0;
};

// A triangle, a quad, or a flat polygon of many triangles. Clockwise when seen from outside.
struct SuperFace {
	enum class Kind { Removed, Triangle, Quad, FrontFace };
	enum class Region { FrontFace, Bevel, Extrusion, Inset, Solid };

	Kind kind = Kind::Removed;
	Region region = Region::FrontFace;
	bool imMirrored = false;
	int BevelSegmentID = -1, ExtrusionLoopID = -1, ExtrusionSegmentID = -1;
	std::array<int, 4> corners{}; // of triangles and quads
	std::vector<int> polygon;     // triangles of a front face, three corners each

	int CornerCount() const { return kind == Kind::Quad ? 4 : kind == Kind::Triangle ? 3 : 0; }
};

// The body while it is built: faces that remember which step made them.
class SuperMeshData {
public:
	std::vector<SuperVertex> Verts;
	std::vector<SuperFace> faces;

	int VertexCount() const { return int(Verts.size()); }
	Vec3 At(int vertex) const { return Verts[vertex].Position; }

	SuperFace& AddTriangle(int a, int b, int c, SuperFace::Region region);
	SuperFace& AddQuad(int a, int b, int c, int d, SuperFace::Region region);
	SuperFace& AddFrontFace(std::vector<int> triangles, SuperFace::Region region);
	void CreatePrimitive(PrimitiveTypes type); // in place of everything

	template<class Action> void ForEachTriangle(const SuperFace& face, Action action) const {
		if (face.kind == SuperFace::Kind::FrontFace)
			for (size_t i = 0; i < face.polygon.size(); i += 3)
				action(face.polygon[i], face.polygon[i + 1], face.polygon[i + 2]);
		if (face.CornerCount() >= 3) action(face.corners[0], face.corners[1], face.corners[2]);
		if (face.CornerCount() == 4) action(face.corners[0], face.corners[2], face.corners[3]);
	}
	Vec3 NormalOf(const SuperFace& face) const;
	// Vertex numbers along the border, in the direction of the face; none when it has no single border.
	std::vector<int> OutlineOf(const SuperFace& face) const;

	void SmoothNormals();
	void RealignMesh(Vec3 posOffset, Quat rotOffset, float scale);
	void GetMinMaxXYZ(Vec3& min, Vec3& max) const;
};
