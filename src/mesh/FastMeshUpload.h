#pragma once

class FastMeshData;
class Mesh;

// Copies all streams into the mesh. The caller sets the bounds.
void Upload(const FastMeshData& from, Mesh& to);
