#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

class Mesh;

// A vertex of a graphic, in the local space of its rectangle.
struct UIVertex {
	Vec3 position;
	Vec3 normal{0, 0, -1};
	Vec4 tangent{1, 0, 0, -1};
	Color32 color{255, 255, 255, 255};
	Vec2 uv0;
	Vec2 uv1; // set by shape fills; none of the shaders for UI reads it
};

// Collects the triangles of a graphic and its mesh effects.
class VertexBuilder {
public:
	std::vector<UIVertex> vertices;
	std::vector<int> indices; // three per triangle

	void Clear();
	void AddTriangle(int a, int b, int c);
	// One quad over the rectangle: lower left, upper left, upper right, lower right.
	void AddQuad(Rect rect, Rect uv = {0, 0, 1, 1}, Color32 color = {255, 255, 255, 255});

	// The mesh as an unindexed triangle list, which is the form that mesh effects work on.
	void CopyTriangles(std::vector<UIVertex>& triangleList) const;
	void SetTriangles(std::span<const UIVertex> triangleList);

	void CopyTo(Mesh& mesh) const;
};
