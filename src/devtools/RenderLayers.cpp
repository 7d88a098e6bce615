#include "devtools/RenderLayers.h"

#include "core/containers/OrderedMap.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "engine/objects/Guard.h"
#include "engine/render/Graphics.h"
#include "engine/render/Layers.h"
#include "extras/core/SceneInstance.h"

DESCRIBE(KeshCamera, (cam, camType), ())
DESCRIBE(KeshMeshRenderer, (useMesh, nmMaterial), ())
DESCRIBE(debug_rendermesh, (angle), ())
DESCRIBE(KeshRenderHandler, (currentClearColor), ())

namespace {
using RenderOrder = KeshRenderHandler::RenderOrder;

constexpr std::pair<std::string_view, RenderOrder> LAYER_NAMES[] = {
	{"world", RenderOrder::First}, {"objects", RenderOrder::Pass1}, {"tunnel", RenderOrder::Pass2},
	{"hud", RenderOrder::HUD},     {"ui", RenderOrder::UI},         {"overlay", RenderOrder::UI_Overlay}};

// The renderers of one engine layer.
struct LayerGroups {
	struct Settings {
		bool enabled = true; // stored, but never read
	};
	OrderedMap<KeshMeshRenderer*, Settings> renderables;
};

// Cameras and renderers leave these lists when they are disabled, so plain pointers are safe.
struct RenderLayersState {
	std::vector<KeshCamera*> renderCameras; // sorted by depth
	std::array<LayerGroups, 32> groups;
};

RenderLayersState& State() { return PerApp<RenderLayersState>(); }
} // namespace

void KeshCamera::OnWake() {
	if (cam == nullptr) cam = Owner().Find<Camera>();
	cam->SetEnabled(false);
}

void KeshCamera::OnEnabled() {
	KeshBehavior::OnEnabled();
	KeshRenderHandler::RegisterCamera(*this);
}

void KeshCamera::OnDisabled() {
	KeshRenderHandler::UnRegisterCamera(*this);
	KeshBehavior::OnDisabled();
}

void KeshMeshRenderer::OnEnabled() {
	KeshBehavior::OnEnabled();
	registeredLayer_ = Owner().layer;
	KeshRenderHandler::Enable(registeredLayer_, *this);
}

void KeshMeshRenderer::OnDisabled() {
	KeshBehavior::OnDisabled();
	KeshRenderHandler::Disable(registeredLayer_, *this);
}

void KeshMeshRenderer::OnRenderNow(const Camera& camera) {
	onRenderNow();
	if (Graphics* graphics = Graphics::Running())
		graphics->DrawMeshNow(camera, *useMesh, Trs(Owner().Position(), Owner().Rotation(), Vec3::One), *nmMaterial);
}

void debug_rendermesh::OnUpdate() {
	constexpr float DEGREES_PER_SECOND = 13.836f;
	angle += Clock::Delta() * DEGREES_PER_SECOND;
}

void debug_rendermesh::onRenderNow() { Owner().SetRotation(AngleAxis(angle, Vec3::Up)); }

KeshRenderHandler* KeshRenderHandler::instance() { return SceneInstance<KeshRenderHandler>::Find().Get(); }

std::optional<RenderOrder> KeshRenderHandler::layerName2Index(std::string_view name) {
	for (const auto& [layerName, order] : LAYER_NAMES)
		if (layerName == name) return order;
	return std::nullopt;
}

std::string_view KeshRenderHandler::layerIndex2Layer(RenderOrder order) {
	for (const auto& [name, layerOrder] : LAYER_NAMES)
		if (layerOrder == order) return name;
	return {};
}

void KeshRenderHandler::OnWake() {
	SceneInstance<KeshRenderHandler>::Stored() = this;
	setupClearCamera(); // cameras may have registered earlier
}

void KeshRenderHandler::OnEnabled() {
	KeshBehavior::OnEnabled();
	if (Graphics* graphics = Graphics::Running()) graphics->SetAfterScene(&DrawGroups);
}

void KeshRenderHandler::OnDisabled() {
	if (Graphics* graphics = Graphics::Running()) graphics->SetAfterScene(nullptr);
	KeshBehavior::OnDisabled();
}

void KeshRenderHandler::RegisterCamera(KeshCamera& camera) {
	std::vector<KeshCamera*>& cameras = State().renderCameras;
	const float depth = camera.cam->depth;
	cameras.insert(std::ranges::find_if(cameras, [&](KeshCamera* other) { return other->cam->depth >= depth; }),
				   &camera);
	setupClearCamera();
	camera.listenPreRender.Add<&ClearIfFirst>();
}

void KeshRenderHandler::UnRegisterCamera(KeshCamera& camera) {
	camera.listenPreRender.Remove<&ClearIfFirst>();
	std::erase(State().renderCameras, &camera);
}

void KeshRenderHandler::setupClearCamera() {
	const KeshRenderHandler* handler = instance();
	for (KeshCamera* camera : State().renderCameras) {
		camera->cam->clear = camera == State().renderCameras.front() ? Camera::Clear::Color : Camera::Clear::Nothing;
		if (handler) camera->cam->background = handler->currentClearColor;
	}
}

// Unregistering doesn't reset the clear settings, so the first camera may be one that doesn't clear by itself.
void KeshRenderHandler::ClearIfFirst(KeshCamera& camera) {
	if (!camera.IsRunning()) return; // an earlier listener has disabled it, and it may have been the only one
	if (instance() && &camera == State().renderCameras.front())
		Graphics::Running()->Clear(*camera.cam, instance()->currentClearColor);
}

void KeshRenderHandler::renderAllCameras() {
	// A copy, since a camera's listeners may disable cameras.
	const std::vector<Ref<KeshCamera>> cameras(State().renderCameras.begin(), State().renderCameras.end());
	for (const Ref<KeshCamera>& camera : cameras) {
		if (!camera->IsRunning()) continue;
		Log::Warning("OnLateUpdate: " + camera->Owner().name, camera->Owner().Describe());
		camera->cam->Render();
	}
}

void KeshRenderHandler::Enable(int layerIndex, KeshMeshRenderer& renderer) {
	State().groups.at(layerIndex).renderables.TryAdd(&renderer, {});
}

void KeshRenderHandler::Disable(int layerIndex, KeshMeshRenderer& renderer) {
	State().groups.at(layerIndex).renderables.TryRemove(&renderer);
}

void KeshRenderHandler::DrawGroups(const Camera& camera) {
	if (camera.cullingMask == ~0u) return; // a camera with the default mask hasn't asked for any group
	for (int layer = 0; layer < int(State().groups.size()); layer++)
		if (camera.cullingMask & Layers::Mask(layer)) doRenderLayer(layer, camera);
}

void KeshRenderHandler::doRenderLayer(int layerIndex, const Camera& camera) {
	for (const auto& entry : State().groups[layerIndex].renderables) {
		const Ref<KeshMeshRenderer> renderer = entry.key;
		Guarded(*renderer, [&] { renderer->OnRenderNow(camera); });
	}
}
