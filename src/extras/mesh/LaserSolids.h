#pragma once

class MeshData;

// Wireframe primitives, to be drawn as glowing lines. Heights and sizes are half extents.
namespace MeshPrimitives {
void GetLaserCylinder(MeshData& meshData, int flags, float radius, float height);
void GetLaserCube(MeshData& meshData, int flags, float size);
void GetLaserRing(MeshData& meshData, int flags, float radius, float height);
void GetLaserSphere(MeshData& meshData, int flags, float radius);
} // namespace MeshPrimitives
