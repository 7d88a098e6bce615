#include "extras/vectors/EngUI_Manager.h"

#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"
#include "extras/vectors/EngUI_Graphic_Vector.h"
#include "extras/vectors/EngUI_LineRenderer.h"
#include "mesh/KeshMaterialSetups.h"
#include "persistence/GameRuntimeSetup.h"

#include <unordered_map>

DESCRIBE(EngUI_Manager, (cam3D, lineMaterial, globalWidthScale, rootForLineObjects), ())

namespace {
// Shared by all managers, and kept across scenes.
struct VectorLines {
	Ref<Camera> _cam3D;
	Ref<SceneObject> _rootForLineObjects;
	float _globalWidthScale = 0;
	std::optional<KeshMaterial> _keshMat;
	std::unordered_map<const EngUI_Graphic_Vector*, Ref<EngUI_LineRenderer>> registeredGizmos;
	std::vector<Ref<EngUI_LineRenderer>> recycler;
};

VectorLines& State() { return PerApp<VectorLines>(); }

// Renderers are destroyed with their scene, whether they are in use or in the pool.
bool IsUsable(const Ref<EngUI_LineRenderer>& renderer) { return Alive(renderer) && !renderer->IsLeaving(); }

Ref<EngUI_LineRenderer> getRenderer(SceneObject* root) {
	std::vector<Ref<EngUI_LineRenderer>>& recycler = State().recycler;
	std::erase_if(recycler, [](const Ref<EngUI_LineRenderer>& renderer) { return !IsUsable(renderer); });
	if (recycler.empty()) return &SceneObject::New("vector lines", root)->Add<EngUI_LineRenderer>();
	Ref<EngUI_LineRenderer> renderer = recycler.back();
	recycler.pop_back();
	renderer->Owner().SetActive(true);
	return renderer;
}

void freeRenderer(const Ref<EngUI_LineRenderer>& renderer) {
	if (!IsUsable(renderer)) return;
	renderer->Owner().SetActive(false);
	State().recycler.push_back(renderer);
}

// A renderer with the graphic's look. Null until a manager has supplied a camera and a material.
Ref<EngUI_LineRenderer> lineSetup(const EngUI_Graphic_Vector& graphic) {
	EngUI_Manager::instance();
	const VectorLines& state = State();
	if (!Alive(state._cam3D) || !state._keshMat) return nullptr;
	const Ref<SceneObject>& root = state._rootForLineObjects;
	Ref<EngUI_LineRenderer> renderer = getRenderer(Alive(root) ? root.Get() : nullptr);
	renderer->Setup(*state._keshMat, graphic.vecColor, graphic.laser, graphic.lineWidth * EngUI_Manager::WidthScale(),
					*state._cam3D);
	return renderer;
}
} // namespace

float EngUI_Manager::WidthScale() { return State()._globalWidthScale * 0.01f; }

void EngUI_Manager::OnWake() {
	SingletonState<EngUI_Manager>::Get().instance = this;
	initData();
	if (Alive(rootForLineObjects)) DestroyChildren(*rootForLineObjects);
	State().recycler.clear();
}

void EngUI_Manager::OnStart() {
	if (Alive(GameRuntimeSetup::guiCamera())) cam3D = GameRuntimeSetup::guiCamera();
	initData(); // also if the singleton is initialized already, which may have been without a camera
	SingletonKesh::OnStart();
}

void EngUI_Manager::initData() const {
	VectorLines& state = State();
	if (!Alive(state._cam3D)) state._cam3D = cam3D;
	if (!Alive(state._rootForLineObjects)) state._rootForLineObjects = rootForLineObjects;
	if (state._globalWidthScale < 1) state._globalWidthScale = globalWidthScale;
	if (!state._keshMat && Alive(lineMaterial))
		state._keshMat.emplace(KeshMaterialSetups::CreateFromEngMaterial(lineMaterial));
}

void EngUI_Manager::Register(const EngUI_Graphic_Vector& graphic) {
	Unregister(graphic);
	State().registeredGizmos[&graphic] = lineSetup(graphic);
}

void EngUI_Manager::Unregister(const EngUI_Graphic_Vector& graphic) {
	if (const auto entry = State().registeredGizmos.extract(&graphic)) freeRenderer(entry.mapped());
}

void EngUI_Manager::UpdateUIGizmoCallback(const EngUI_Graphic_Vector& graphic) {
	const auto entry = State().registeredGizmos.find(&graphic);
	if (entry == State().registeredGizmos.end()) return;
	Ref<EngUI_LineRenderer>& renderer = entry->second;
	if (!IsUsable(renderer)) renderer = lineSetup(graphic);
	if (renderer != nullptr) renderer->ProcessNow(graphic);
}
