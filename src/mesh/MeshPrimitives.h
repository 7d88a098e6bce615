// Procedural meshes: grids, beams and the skybox's domes. Each function writes only the streams it needs and leaves the
// others alone.
#pragma once

#include "engine/base/Math.h"

class MeshData;

namespace MeshPrimitives {
enum PrimitiveFlags {
	Edges = 1, // also list the edges, for glowing lines; the only flag with an effect
	Faces = 2,
	Normals = 4,
	Colors = 8,
	UV = 16,
	Skybox_Grid = UV | Edges,
	Skybox_Faces = UV | Faces,
	Skybox_Items = UV | Faces | Edges
};
constexpr bool HasFlag(int flags, int test) { return (flags & test) == test; }

// A square ground tile. It has lines only on its two near borders, so that adjacent tiles form one grid.
void GetSimpleGroundGrid(MeshData& meshData, float size, int linesPerGrid, float lineWidth);
// The same grid as an edge list.
void GetLaserGroundGrid(MeshData& meshData, int flags, float size, int linesPerGrid);

// A flat beam. Its width is always along x, whatever its direction.
void GetSimpleLaserPlane(MeshData& meshData, Vec3 p0, Vec3 p1, float width0, float width1, float brightness0,
						 float brightness1);
void GetLaserLine(MeshData& meshData, Vec3 p0, Vec3 p1);

// The base has no face; `createBottom` adds its edges.
void GetPyramid(MeshData& meshData, int flags, float scaleWidth, float scaleHeight, bool createBottom);

// The sun's intensity at an angle on an arc of `maxAngle` degrees: 1 in the middle, 0 at the ends.
float calSunPower(float degAngle, float maxAngle);

// A dome above the horizon, or for a negative `sign` a bowl below it, facing inwards. u is the sun's intensity, and v
// reaches 1 at the horizon. Empty with fewer than 2 radial segments or no height segments.
void GetHemiSphere(MeshData& meshData, int radialSegments, int heightSegments, float radius, float sign,
				   float createAngleSize);
// An inward-facing band around the horizon. v runs from 0 at its top to 1 at its bottom.
void GetHorizon(MeshData& meshData, int radialSegments, float radius, float height, float createAngleSize);
} // namespace MeshPrimitives
