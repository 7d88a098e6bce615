#include "engine/render/MeshRenderer.h"

#include "engine/objects/Describe.h"

DESCRIBE(MeshFilter, (mesh), ())
DESCRIBE(MeshRenderer, (), ())

Mesh* MeshRenderer::DrawnMesh() {
	if (!Alive(filter_) || filter_->IsLeaving()) filter_ = Owner().Find<MeshFilter>();
	return Alive(filter_) && Alive(filter_->mesh) ? filter_->mesh.Get() : nullptr;
}
