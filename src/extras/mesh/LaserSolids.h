#pragma once

class MeshData;

// Bodies of nothing but edges, to be drawn as lines of light. Heights and sizes reach that far to both sides of the
// middle. Nothing in the game asks for them yet.
namespace MeshPrimitives {
void GetLaserCylinder(MeshData& meshData, int flags, float radius, float height);
void GetLaserCube(MeshData& meshData, int flags, float size);
void GetLaserRing(MeshData& meshData, int flags, float radius, float height);
void GetLaserSphere(MeshData& meshData, int flags, float radius);
}
