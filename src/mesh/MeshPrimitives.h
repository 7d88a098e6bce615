// Shapes that are computed: grids, beams and the far parts of the sky. Each writes exactly the streams that it needs
// and leaves the container's others alone.
#pragma once

#include "engine/base/Math.h"

class MeshData;

namespace MeshPrimitives {
enum PrimitiveFlags {
	Edges = 1, // also list the edges, to be drawn as lines of light; the only flag that changes a shape
	Faces = 2,
	Normals = 4,
	Colors = 8,
	UV = 16,
	Skybox_Grid = UV | Edges,
	Skybox_Faces = UV | Faces,
	Skybox_Items = UV | Faces | Edges
};
constexpr bool HasFlag(int flags, int test) { return (flags & test) == test; }

// A square tile on the ground. Its lines start at the near edges, so that tiles side by side make one grid.
void GetSimpleGroundGrid(MeshData& meshData, float size, int linesPerGrid, float lineWidth);
// The same as edges.
void GetLaserGroundGrid(MeshData& meshData, int flags, float size, int linesPerGrid);

// A flat beam. It always widens along x, whatever its direction.
void GetSimpleLaserPlane(MeshData& meshData, Vec3 p0, Vec3 p1, float width0, float width1, float brightness0,
						 float brightness1);
void GetLaserLine(MeshData& meshData, Vec3 p0, Vec3 p1);

// The base has no face; `createBottom` adds its edges.
void GetPyramid(MeshData& meshData, int flags, float scaleWidth, float scaleHeight, bool createBottom);

// How strongly the sun lights a place on an arc of `maxAngle` degrees: 1 in the middle, 0 at the ends.
float calSunPower(float degAngle, float maxAngle);

// Half a sky for a negative or positive `sign`: a bowl below the horizon or a dome above it, seen from inside. u is
// the sun's power, v runs to 1 at the horizon. No mesh with fewer than 2 radial segments or without height segments.
void GetHemiSphere(MeshData& meshData, int radialSegments, int heightSegments, float radius, float sign,
				   float createAngleSize);
// A band around the horizon, seen from inside. v runs from 0 at its top to 1.
void GetHorizon(MeshData& meshData, int radialSegments, float radius, float height, float createAngleSize);
}
