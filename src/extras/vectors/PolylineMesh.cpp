#include "extras/vectors/PolylineMesh.h"

#include "engine/objects/Describe.h"
#include "math/ExtensionsVectors.h"

#include <numeric>

RECORD(Polyline, points, closed)
DESCRIBE(PolylineMesh, (lines), ())

void PolylineMesh::OnWake() {
	using ExtensionsVectors::ToVector3XY;
	// One triangle per segment, whose third vertex lies off the plane.
	std::vector<Vec3> positions;
	for (const auto& [points, closed] : lines) {
		for (size_t i = 0; i + (closed ? 0 : 1) < points.size(); i++) {
			const Vec2 from = points[i], to = points[(i + 1) % points.size()];
			positions.insert(positions.end(), {ToVector3XY(from, 0), ToVector3XY(to, 0), ToVector3XY(from, 1)});
		}
	}
	std::vector<int> indices(positions.size());
	std::iota(indices.begin(), indices.end(), 0);

	mesh = New<Mesh>();
	mesh->name = Owner().name;
	mesh->SetPositions(positions);
	mesh->SetTriangles(indices);
}
