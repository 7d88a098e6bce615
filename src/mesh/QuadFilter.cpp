#include "mesh/QuadFilter.h"

#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"

DESCRIBE(QuadFilter, (), ())

void QuadFilter::OnWake() {
	VertexBuilder quad;
	quad.AddQuad({-0.5f, -0.5f, 1, 1});
	mesh = New<Mesh>();
	quad.CopyTo(*mesh);
}
