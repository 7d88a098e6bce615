#pragma once

#include "engine/render/MeshFilter.h"

// A mesh filter that holds a unit quad, centered in the plane z = 0.
class QuadFilter : public MeshFilter {
	COMPONENT(QuadFilter, MeshFilter)

	void OnWake() override;
};
