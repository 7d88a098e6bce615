#pragma once

class FastMeshData;
class Mesh;

// Hands all streams over; bounds are the caller's.
void Upload(const FastMeshData& from, Mesh& to);
