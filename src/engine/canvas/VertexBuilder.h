#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

class Mesh;

// A corner of what a graphic draws, in the local space of its rectangle.
struct UIVertex {
	Vec3 position;
	Vec3 normal{0, 0, -1};
	Vec4 tangent{1, 0, 0, -1};
	Color32 color{255, 255, 255, 255};
	Vec2 uv0, uv1, uv2, uv3;
};

// Where a graphic and the mesh effects beside it put their triangles.
class VertexBuilder {
public:
	std::vector<UIVertex> vertices;
	std::vector<int> indices; // three for each triangle

	void Clear();
	void AddTriangle(int a, int b, int c);
	// One quad over the rectangle: lower left, upper left, upper right, lower right.
	void AddQuad(Rect rect, Rect uv = {0, 0, 1, 1}, Color32 color = {255, 255, 255, 255});

	// All triangles as three corners each, which effects rewrite one by one.
	void CopyTriangles(std::vector<UIVertex>& corners) const;
	void SetTriangles(std::span<const UIVertex> corners);

	void CopyTo(Mesh& mesh) const;
};
