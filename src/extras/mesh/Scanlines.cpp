/*
 * Builds a unit square of horizontal strips, one pixel row drawn and the next left open, as a
 * single mesh.
 */
#include "extras/mesh/Scanlines.h"

#include "engine/base/Log.h"

Ref<Mesh> Creators::CreateScanlineMesh(int pixelHeight) {
	std::vector<Vec3> vertices;
	std::vector<int> triangles;
	// A height of 5 gives strips at 0 to 0.2 and 0.4 to 0.6; below 2 there are none.
	for (int line = 0; line + 1 < pixelHeight; line += 2) {
		const float bottom = float(line) / float(pixelHeight);
		const float top = float(line + 1) / float(pixelHeight);
		const int first = int(vertices.size());
		for (const int offset : {0, 1, 2, 2, 3, 0}) triangles.push_back(first + offset);
		vertices.insert(vertices.end(), {{0, bottom, 0}, {1, bottom, 0}, {1, top, 0}, {0, top, 0}});
	}
	const Ref<Mesh> mesh = New<Mesh>();
	mesh->SetPositions(vertices);
	mesh->SetTriangles(triangles);
	Log::Error("OBSOLETE triangles SET, use SetTriangle without bounds !");
	return mesh;
}
