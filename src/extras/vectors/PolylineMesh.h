#pragma once

#include "engine/render/MeshFilter.h"

struct Polyline {
	std::vector<Vec2> points;
	bool closed = false;
};

// Lines that are authored as points, held as a mesh whose edges in the plane z = 0 are those lines. That is the form
// from which an EdgeMesh reads its outline.
class PolylineMesh : public MeshFilter {
	COMPONENT(PolylineMesh, MeshFilter)
public:
	std::vector<Polyline> lines;

protected:
	void OnWake() override;
};
