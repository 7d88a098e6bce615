/*
 * Fills a mesh with the vertices and edges of line-drawn solids centred on the origin. Each public
 * function sets up a Wires, which empties the mesh and sets its bounds, then adds circles, poles
 * or single corners. Edges refer to vertices by index and read their positions, so the vertices
 * must be added first.
 */
#include "extras/mesh/LaserSolids.h"

#include "math/MathHelpers.h"
#include "mesh/MeshData.h"
#include "mesh/MeshPrimitives.h"

namespace {

// Tied to the step of 36 degrees used below: 10 * 36 closes the circle.
constexpr int AROUND = 10; // vertices per circle

// Builds a wireframe: vertices, and edges if the flags ask for them.
class Wires {
public:
	Wires(MeshData& mesh, int flags, Vec3 extents)
		: mesh_(mesh), hasEdges_(MeshPrimitives::HasFlag(flags, MeshPrimitives::Edges)) {
		mesh.verts.clear();
		if (hasEdges_) mesh.cachedEdgeList.clear();
		mesh.bounds = {{}, extents};
	}
	void AddVertex(Vec3 at) { mesh_.verts.push_back(at); }
	void Edge(int from, int to) {
		if (hasEdges_) mesh_.cachedEdgeList.push_back(MeshData::EdgeInfo().Fill(from, to, mesh_.verts));
	}
	// A circle, connected to the previous one.
	void Circle(int index, float radius, float y) {
		// Holds just when circles are added in order from 0 and before any pole.
		const int first = index * AROUND;
		for (int k = 0; k < AROUND; ++k)
			AddVertex(MathHelpers::CirclePointXZ_Deg(36.0f * float(k)) * radius + Vec3{0, y, 0});
		// The remainder joins the last vertex, 9, back to 0.
		for (int k = 0; k < AROUND; ++k) Edge(first + k, first + (k + 1) % AROUND);
		for (int k = 0; index > 0 && k < AROUND; ++k) Edge(first - AROUND + k, first + k);
	}
	// A vertex on the axis, connected to a circle.
	void Pole(int index, float y) {
		const int pole = mesh_.VertexCount();
		AddVertex({0, y, 0});
		for (int k = 0; k < AROUND; ++k) Edge(pole, index * AROUND + k);
	}

private:
	MeshData& mesh_;
	const bool hasEdges_;
};

} // namespace

namespace MeshPrimitives {

void GetLaserCylinder(MeshData& meshData, int flags, float radius, float height) {
	Wires wires(meshData, flags, {radius, height, radius});
	// Five circles at -1, -0.5, 0, 0.5 and 1 times the height.
	for (int circle = 0; circle < 5; ++circle) wires.Circle(circle, radius, (float(circle) * 0.5f - 1) * height);
	wires.Pole(4, height);
	wires.Pole(0, -height);
}

void GetLaserCube(MeshData& meshData, int flags, float size) {
	Wires wires(meshData, flags, {size, size, size});
	for (const float y : {-size, size})
		for (const Vec2 corner : {Vec2{-1, -1}, {-1, 1}, {1, 1}, {1, -1}})
			wires.AddVertex({corner.x * size, y, corner.y * size});
	for (const int square : {0, 4})
		for (int k = 0; k < 4; ++k) wires.Edge(square + k, square + (k + 1) % 4);
	// Both squares list their corners in the same order, so k and k + 4 lie above each other.
	for (int k = 0; k < 4; ++k) wires.Edge(k, k + 4);
}

void GetLaserRing(MeshData& meshData, int flags, float radius, float height) {
	Wires wires(meshData, flags, {radius, height, radius});
	for (int k = 0; k < AROUND; ++k)
		for (const float y : {height, -height})
			wires.AddVertex(MathHelpers::CirclePointXZ_Deg(36.0f * float(k)) * radius + Vec3{0, y, 0});
	// Top and bottom vertices alternate, so a step of 2 stays on one rim: 18 leads to 0 and 19 to
	// 1.
	for (int i = 0; i < 2 * AROUND; ++i) wires.Edge(i, (i + 2) % (2 * AROUND));
	for (int k = 0; k < AROUND; ++k) wires.Edge(2 * k, 2 * k + 1);
}

void GetLaserSphere(MeshData& meshData, int flags, float radius) {
	Wires wires(meshData, flags, {radius, radius, radius});
	for (int circle = 0; circle < 9; ++circle) {
		// Runs from 18 to 162 degrees, leaving both ends to the poles; circle 0 is the top one.
		const float fromTop = float(circle + 1) * 18 * DEG_TO_RAD;
		wires.Circle(circle, radius * Sin(fromTop), radius * Cos(fromTop));
	}
	wires.Pole(8, -radius);
	wires.Pole(0, radius);
}

} // namespace MeshPrimitives
