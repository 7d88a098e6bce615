/*
 * Builds the mesh of a flat element in stages: Fill adds the base vertices to a builder that all
 * graphics share, the running MeshEffects on the same object modify them, the boolean modifier
 * cuts last, and the result is copied into the graphic's own mesh. Build skips this unless
 * DirtyVertices was called, the rectangle changed or IsOutdated returns true. Because the builder
 * is shared, Fill and Modify must not start the Build of another graphic, which would clear the
 * vertices gathered so far.
 */
#include "engine/canvas/Graphic.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"
#include "engine/render/Mesh.h"
#include "engine/render/ShaderPrograms.h"

DESCRIBE(Graphic, (color, material, raycastTarget, touchMargin, booleanGroup, CustomMeshUpdateOrder), ())
DESCRIBE(MeshEffect, (), ())

namespace {

struct GraphicStatics {
	void (*booleanModifier)(int, RectTransform&, VertexBuilder&) = nullptr;
	Ref<Material> defaultMaterial;
	VertexBuilder builder; // shared, since graphics are built one at a time
};

} // namespace

void Graphic::SetBooleanModifier(void (*modifier)(int, RectTransform&, VertexBuilder&)) {
	PerApp<GraphicStatics>().booleanModifier = modifier;
}

const Ref<Material>& Graphic::DefaultMaterial() {
	Ref<Material>& material = PerApp<GraphicStatics>().defaultMaterial;
	if (material == nullptr) {
		material = New<Material>();
		material->name = "plain";
		material->program = FindShaderProgram("plain", "");
		material->blend = Blend::Alpha;
		material->depth = Depth::None;
	}
	return material;
}

RectTransform& Graphic::Rectangle() const { return dynamic_cast<RectTransform&>(Owner()); }

Canvas* Graphic::FindCanvas() const { return Owner().FindAbove<Canvas>(); }

// False without a camera or when the rectangle is seen edge-on. The margin counts on both sides: a
// rectangle from x = -50 to 50 with a margin of 10 accepts -60 to 60.
bool Graphic::Covers(Vec2 screen, const Camera* camera) const {
	const std::optional<Vec2> local = Rectangle().FromScreen(screen, camera);
	const Rect rect = Rectangle().LocalRect();
	return local &&
		   Rect{rect.x - touchMargin.x, rect.y - touchMargin.y, rect.w + 2 * touchMargin.x, rect.h + 2 * touchMargin.y}
			   .Contains(*local);
}

Mesh* Graphic::BuiltMesh() const { return mesh_ == nullptr || mesh_->Triangles().empty() ? nullptr : mesh_.Get(); }

void Graphic::Fill(VertexBuilder& builder) { builder.AddQuad(builtRect_, {0, 0, 1, 1}, ToColor32(color)); }

void Graphic::OnEnabled() {
	DirtyVertices();
	Canvas::MarkChanged();
}

void Graphic::OnDisabled() { Canvas::MarkChanged(); }

void Graphic::Build() {
	const Rect rect = Rectangle().LocalRect();
	if (!dirty_ && rect == builtRect_ && !IsOutdated()) return;
	// Cleared before Fill and the effects run, so that a DirtyVertices call from within them still
	// leads to another rebuild.
	dirty_ = false;
	builtRect_ = rect;

	GraphicStatics& statics = PerApp<GraphicStatics>();
	VertexBuilder& builder = statics.builder;
	builder.Clear();
	// With a negative size nothing is filled, but the copy below still replaces the old mesh
	// contents.
	if (rect.w >= 0 && rect.h >= 0) Fill(builder);
	const SceneObject& object = Owner();
	for (size_t i = 0; i < object.Components().size(); i++) // by index: an effect may add components
		if (auto* effect = dynamic_cast<MeshEffect*>(object.Components()[i].Get()); effect && effect->IsRunning())
			effect->Modify(builder);
	if (booleanGroup && statics.booleanModifier) statics.booleanModifier(booleanGroup, Rectangle(), builder);

	if (mesh_ == nullptr) {
		mesh_ = New<Mesh>();
		mesh_->name = Owner().name;
	}
	builder.CopyTo(*mesh_);
}

void MeshEffect::DirtyVertices() const {
	if (auto* graphic = Owner().Find<Graphic>()) graphic->DirtyVertices();
}

// Build applies running effects only, so switching one on or off changes the mesh.
void MeshEffect::OnEnabled() { DirtyVertices(); }
void MeshEffect::OnDisabled() { DirtyVertices(); }
