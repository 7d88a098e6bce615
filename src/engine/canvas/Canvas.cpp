#include "engine/canvas/Canvas.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/CanvasItems.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/objects/Describe.h"
#include "engine/objects/Guard.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

#include <algorithm>

DESCRIBE(Canvas, (camera, planeDistance, sort), ())
DESCRIBE(Raycaster, (), ())

namespace {

// An entry of the draw order: a graphic, or a mesh renderer below a canvas.
struct DrawEntry {
	Ref<Graphic> graphic;
	Ref<Renderer> renderer;
	Ref<Canvas> root;
	int sort;
	bool touchable; // its canvas has a running raycaster
};

struct CanvasState {
	std::vector<Ref<Canvas>> canvases; // the running ones
	std::vector<DrawEntry> drawOrder;  // back to front
	std::vector<CanvasItem> items;
	std::vector<Ref<Graphic>> hits;
	bool changed = true;
};

// The draw order is rebuilt once per frame, so an entry may have been disabled or destroyed since.
template<class T> bool IsLive(const Ref<T>& component) {
	return component != nullptr && component->IsRunning() && !component->IsLeaving();
}

// Collects the hierarchy in draw order, skipping everything below a disabled canvas.
void Collect(const SceneObject& object, const Ref<Canvas>& root, int sort, bool touchable,
			 std::vector<DrawEntry>& drawOrder) {
	if (!object.ActiveInHierarchy()) return;
	if (const Canvas* canvas = object.Find<Canvas>()) {
		if (!canvas->IsRunning()) return;
		const Raycaster* raycaster = object.Find<Raycaster>();
		sort = canvas->sort;
		touchable = raycaster && raycaster->IsRunning();
	}
	for (const Ref<Component>& component : object.Components()) {
		if (!component->IsRunning()) continue;
		if (auto* graphic = dynamic_cast<Graphic*>(component.Get()))
			drawOrder.push_back({graphic, nullptr, root, sort, touchable});
		else if (auto* renderer = dynamic_cast<Renderer*>(component.Get()))
			drawOrder.push_back({nullptr, renderer, root, sort, false});
	}
	for (const Ref<SceneObject>& child : object.Children()) Collect(*child, root, sort, touchable, drawOrder);
}

} // namespace

Canvas& Canvas::Root() {
	Canvas* root = this;
	while (SceneObject* above = root->Owner().Parent()) {
		Canvas* next = above->FindAbove<Canvas>();
		if (!next) break;
		root = next;
	}
	return *root;
}

Camera* Canvas::RootCamera() {
	const Ref<Camera>& camera = Root().camera;
	return Alive(camera) ? camera.Get() : nullptr;
}

void Canvas::OnEnabled() {
	PerApp<CanvasState>().canvases.push_back(this);
	FitToCamera();
	MarkChanged();
}

void Canvas::OnDisabled() {
	std::erase(PerApp<CanvasState>().canvases, Ref<Canvas>(this));
	MarkChanged();
}

void Canvas::MarkChanged() { PerApp<CanvasState>().changed = true; }

void Canvas::FitToCamera() {
	if (&Root() != this || !Alive(camera)) return;
	auto& rect = dynamic_cast<RectTransform&>(Owner());
	const SceneObject& viewer = camera->Owner();
	const float height =
		camera->orthographic ? 2 * camera->size : 2 * planeDistance * Tan(camera->fieldOfView * DEG_TO_RAD / 2);
	const Vec2 size{HEIGHT * camera->Aspect(), HEIGHT};
	const Vec3 inherited = rect.Parent() ? rect.Parent()->Scale() : Vec3::One;
	const Vec3 scale = Vec3{1 / inherited.x, 1 / inherited.y, 1 / inherited.z} * (height / HEIGHT);
	const Vec3 position = viewer.Position() + viewer.Forward() * planeDistance;
	if (!Same(rect.SizeDelta(), size)) rect.SetSizeDelta(size);
	if (!Same(rect.LocalScale(), scale)) rect.SetLocalScale(scale);
	if (!Same(rect.Position(), position)) rect.SetPosition(position);
	if (!Same(rect.Rotation(), viewer.Rotation())) rect.SetRotation(viewer.Rotation());
}

void Canvas::RebuildAll() {
	CanvasState& state = PerApp<CanvasState>();
	for (const Ref<Canvas>& canvas : state.canvases) canvas->FitToCamera();
	LayoutGroup::ArrangeAll();
	if (std::exchange(state.changed, false)) {
		state.drawOrder.clear();
		for (const Ref<Canvas>& canvas : state.canvases)
			if (&canvas->Root() == canvas.Get()) Collect(canvas->Owner(), canvas, canvas->sort, false, state.drawOrder);
		std::stable_sort(state.drawOrder.begin(), state.drawOrder.end(),
						 [](const DrawEntry& a, const DrawEntry& b) { return a.sort < b.sort; });
	}
	for (const Graphic::Phase phase : {Graphic::Phase::PreRender, Graphic::Phase::LatePreRender})
		for (const DrawEntry& entry : state.drawOrder)
			if (IsLive(entry.graphic) && entry.graphic->CustomMeshUpdateOrder == phase)
				Guarded(*entry.graphic, [&] { entry.graphic->Build(); });
}

static void AddItem(const Graphic& graphic, std::vector<CanvasItem>& items) {
	Mesh* mesh = graphic.BuiltMesh();
	const Ref<Material>& material = Alive(graphic.material) ? graphic.material : Graphic::DefaultMaterial();
	if (graphic.isShown && mesh && material != nullptr)
		items.push_back({mesh, 0, material.Get(), graphic.MainTexture().Get(), graphic.Owner().ToWorld()});
}

static void AddItems(Renderer& renderer, std::vector<CanvasItem>& items) {
	Mesh* mesh = renderer.DrawnMesh();
	if (!mesh || mesh->VertexCount() == 0) return;
	for (int i = 0; i < int(renderer.materials.size()); i++)
		if (const Ref<Material>& material = renderer.materials[i]; Alive(material))
			items.push_back(
				{mesh, std::min(i, mesh->SubMeshCount() - 1), material.Get(), nullptr, renderer.Owner().ToWorld()});
}

std::span<const CanvasItem> CanvasItems(const Camera& camera) {
	CanvasState& state = PerApp<CanvasState>();
	state.items.clear();
	for (const DrawEntry& entry : state.drawOrder) {
		if (entry.root->camera != &camera) continue;
		if (IsLive(entry.graphic)) AddItem(*entry.graphic, state.items);
		if (IsLive(entry.renderer)) AddItems(*entry.renderer, state.items);
	}
	return state.items;
}

void Canvas::Raycast(Vec2 screen, std::vector<Ref<Graphic>>& hits) {
	const std::vector<DrawEntry>& drawOrder = PerApp<CanvasState>().drawOrder;
	for (auto entry = drawOrder.rbegin(); entry != drawOrder.rend(); ++entry) {
		if (!entry->touchable || !IsLive(entry->graphic) || !entry->graphic->raycastTarget) continue;
		const Graphic& graphic = *entry->graphic;
		if (!graphic.HasStarted()) continue; // it may hide itself when it starts
		const Camera* camera = entry->root->camera.Get();
		if (!Alive(camera) || !graphic.Covers(screen, camera)) continue;
		Guarded(graphic, [&] {
			const RaycastFilter* filter = graphic.Owner().Find<RaycastFilter>();
			if (graphic.Hit(screen) && (!filter || filter->IsRaycastLocationValid(screen, camera)))
				hits.push_back(entry->graphic);
		});
	}
}

bool Canvas::IsTouchable(const Graphic& graphic, Vec2 screen) {
	Canvas* canvas = graphic.FindCanvas();
	if (!canvas || !graphic.raycastTarget || !graphic.Covers(screen, canvas->RootCamera())) return false;
	std::vector<Ref<Graphic>>& hits = PerApp<CanvasState>().hits;
	Raycast(screen, hits);
	const bool isFirst = !hits.empty() && &hits.front()->Owner() == &graphic.Owner();
	hits.clear();
	return isFirst;
}
