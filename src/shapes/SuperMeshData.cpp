/*
 * Stores a mesh as vertices and faces that refer to them by index, and derives normals, outlines
 * and bounds from it. Normals go through ForEachTriangle, so triangles, quads and front faces are
 * treated alike and removed faces contribute nothing. The vertices of a face must exist before its
 * normal is taken, and erasing or reordering Verts would break the faces. CreatePrimitive fills
 * the mesh from fixed tables instead.
 */
#include "shapes/SuperMeshData.h"

#include <span>

#include "geometry2d/OuterEdgesFinder.h"

SuperFace& SuperMeshData::AddTriangle(int a, int b, int c, SuperFace::Region region) {
	// The returned reference points into the vector, so it holds only until the next face is
	// added.
	SuperFace& face = faces.emplace_back();
	face.kind = SuperFace::Kind::Triangle;
	face.region = region;
	face.vertices = {a, b, c, 0};
	return face;
}

SuperFace& SuperMeshData::AddQuad(int a, int b, int c, int d, SuperFace::Region region) {
	SuperFace& face = faces.emplace_back();
	face.kind = SuperFace::Kind::Quad;
	face.region = region;
	// The corners must go around the face, because it is split along the diagonal from a to c.
	face.vertices = {a, b, c, d};
	return face;
}

SuperFace& SuperMeshData::AddFrontFace(std::vector<int> triangles, SuperFace::Region region) {
	SuperFace& face = faces.emplace_back();
	face.kind = SuperFace::Kind::FrontFace;
	face.region = region;
	// The list is read three indices at a time, so its length must be a multiple of three.
	face.polygon = std::move(triangles);
	return face;
}

Vec3 SuperMeshData::NormalOf(const SuperFace& face) const {
	Vec3 sum;
	// A cross product is twice as long as its triangle's area, so large triangles decide the
	// direction and slivers hardly count. Without any area the result is the zero vector.
	ForEachTriangle(face, [&](int a, int b, int c) { sum += Cross(At(b) - At(a), At(c) - At(a)); });
	const float length = Length(sum); // can be far below the threshold at which Normalized returns zero
	return length > 0 ? sum / length : Vec3{};
}

std::vector<int> SuperMeshData::OutlineOf(const SuperFace& face) const {
	// A removed face has a vertex count of 0 and gives an empty list.
	if (face.kind != SuperFace::Kind::FrontFace)
		return {face.vertices.begin(), face.vertices.begin() + face.VertexCount()};
	std::vector<std::vector<int>> loops = OuterEdgeLoops(face.polygon);
	return loops.empty() ? std::vector<int>() : std::move(loops[0]);
}

void SuperMeshData::SmoothNormals() {
	for (SuperVertex& vertex : Verts) vertex.Normal_Smooth = {};
	for (const SuperFace& face : faces) {
		const Vec3 normal = NormalOf(face);
		ForEachTriangle(face, [&](int a, int b, int c) {
			// The face's normal is added once per triangle, whatever the area. In a quad, the two
			// corners on the diagonal belong to both triangles and receive it twice.
			for (int index : {a, b, c}) Verts[index].Normal_Smooth += normal;
		});
	}
	for (SuperVertex& vertex : Verts) {
		vertex.Normal_Smooth = Normalized(vertex.Normal_Smooth);
		// Vertices without a face, or whose normals cancel out, still need a usable direction.
		if (Same(vertex.Normal_Smooth, Vec3())) vertex.Normal_Smooth = Vec3::Forward;
	}
}

void SuperMeshData::RealignMesh(Vec3 posOffset, Quat rotOffset, float scale) {
	for (SuperVertex& vertex : Verts) {
		// The offset is subtracted in the old coordinates, so a vertex at posOffset lands on the
		// origin. With offset (1, 0, 0), scale 2 and no rotation, (3, 0, 0) becomes (4, 0, 0).
		vertex.Position = rotOffset * (vertex.Position - posOffset) * scale;
		vertex.Normal_Smooth = rotOffset * vertex.Normal_Smooth;
	}
}

void SuperMeshData::GetMinMaxXYZ(Vec3& min, Vec3& max) const {
	// Starting from a real vertex keeps the origin out of the box of a mesh that lies away from
	// it. An empty mesh gives two zero vectors.
	min = max = Verts.empty() ? Vec3() : Verts[0].Position;
	for (const SuperVertex& vertex : Verts) {
		min = Min(min, vertex.Position);
		max = Max(max, vertex.Position);
	}
}

namespace {
// The spans refer to the constant tables below, which live as long as the program, so a Solid can
// be returned by value.
struct Solid {
	std::span<const Vec3> vertices;
	int sides; // vertices per face
	std::span<const int> faces;
};

// The solids differ in size: the corners are about 1.73 from the centre for the tetrahedron and
// the cube, 0.71 for the octahedron and 0.95 for the icosahedron.
constexpr Vec3 TETRAHEDRON[] = {{1, 1, 1}, {-1, 1, -1}, {1, -1, -1}, {-1, -1, 1}};
constexpr int TETRAHEDRON_FACES[] = {0, 2, 1, 3, 0, 1, 3, 1, 2, 3, 2, 0};
constexpr float TETRAHEDRON_AROUND[] = {0, 0.333f, 0.666f, 1};
constexpr Vec3 CUBE[] = {{-1, 1, -1}, {1, 1, -1}, {1, -1, -1}, {-1, -1, -1},
						 {-1, 1, 1},  {1, 1, 1},  {1, -1, 1},  {-1, -1, 1}};
constexpr int CUBE_FACES[] = {0, 1, 2, 3, 0, 4, 5, 1, 1, 5, 6, 2, 2, 6, 7, 3, 3, 7, 4, 0, 4, 7, 6, 5};
constexpr float D = 0.70710677f;
constexpr Vec3 OCTAHEDRON[] = {{0, 0, -D}, {0, D, 0}, {D, 0, 0}, {0, -D, 0}, {-D, 0, 0}, {0, 0, D}};
constexpr int OCTAHEDRON_FACES[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 1, 5, 2, 1, 5, 3, 2, 5, 4, 3, 5, 1, 4};
constexpr Vec3 ICOSAHEDRON[] = {
	{0, 0.9510565f, 0},
	{0.85065085f, 0.42532548f, 0},
	{0.26286557f, 0.42532548f, 0.80901706f},
	{-0.688191f, 0.42532548f, 0.5f},
	{-0.688191f, 0.42532548f, -0.5f},
	{0.26286557f, 0.42532548f, -0.80901706f},
	{-0.85065085f, -0.42532548f, 0},
	{-0.26286557f, -0.42532548f, -0.80901706f},
	{0.688191f, -0.42532548f, -0.5f},
	{0.688191f, -0.42532548f, 0.5f},
	{-0.26286557f, -0.42532548f, 0.80901706f},
	{0, -0.9510565f, 0},
};
constexpr int ICOSAHEDRON_FACES[] = {0, 2,  1, 0, 3,  2, 0,  4,  3,  0, 5, 4, 0, 1, 5,  11, 6, 7, 11, 7,
									 8, 11, 8, 9, 11, 9, 10, 11, 10, 6, 2, 9, 1, 3, 10, 2,  4, 6, 3,  4,
									 5, 7,  5, 1, 8,  3, 6,  10, 4,  7, 6, 5, 8, 7, 1,  9,  8, 2, 10, 9};

Solid SolidOf(PrimitiveTypes type) {
	switch (type) {
	case PrimitiveTypes::Tetrahedron: return {TETRAHEDRON, 3, TETRAHEDRON_FACES};
	case PrimitiveTypes::Cube: return {CUBE, 4, CUBE_FACES};
	case PrimitiveTypes::Octahedron: return {OCTAHEDRON, 3, OCTAHEDRON_FACES};
	case PrimitiveTypes::Icosahedron: return {ICOSAHEDRON, 3, ICOSAHEDRON_FACES};
	// Other types have no table, so CreatePrimitive leaves the mesh empty.
	default: return {{}, 3, {}};
	}
}
} // namespace

// The faces count as bevel faces, so the bevel's UV and normal settings apply to them.
void SuperMeshData::CreatePrimitive(PrimitiveTypes type) {
	Verts.clear();
	faces.clear();
	const Solid solid = SolidOf(type);
	for (Vec3 position : solid.vertices) {
		SuperVertex& vertex = Verts.emplace_back();
		vertex.Position = position;
		// The solids are centred on the origin, so the direction to a corner serves as its smooth
		// normal.
		vertex.Normal_Smooth = Normalized(position);
	}
	if (type == PrimitiveTypes::Tetrahedron) {
		for (int i = 0; i < 4; i++) Verts[i].LoopAroundLerp = TETRAHEDRON_AROUND[i];
	}
	// One step per face: the cube's 24 indices make 6 quads, the icosahedron's 60 make 20
	// triangles.
	for (size_t i = 0; i < solid.faces.size(); i += solid.sides) {
		const int* index = &solid.faces[i];
		if (solid.sides == 4)
			AddQuad(index[0], index[1], index[2], index[3], SuperFace::Region::Bevel);
		else
			AddTriangle(index[0], index[1], index[2], SuperFace::Region::Bevel);
	}
}
