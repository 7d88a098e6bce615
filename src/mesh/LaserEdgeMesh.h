#pragma once

#include <span>

#include "mesh/FastMeshData.h"

// The lines of light along the edges of bodies. Each edge becomes a flat strip with caps at its ends; the edge-laser
// materials widen it towards the sides (w of the second texture channel) of its direction (x, y, z).
FastMeshData CreateLaserEdgeMesh(std::span<const Vec3> segments, float lineExtraLength); // two points for each edge
