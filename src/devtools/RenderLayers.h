// An experiment in rendering by hand: a handler renders the registered cameras itself, and draws the registered meshes
// layer by layer in immediate mode, bypassing the engine's culling and sorting.
#pragma once

#include "core/containers/Listeners.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <optional>

// A camera that only the KeshRenderHandler renders.
class KeshCamera : public KeshBehavior, public CameraListener {
	COMPONENT(KeshCamera, KeshBehavior)

public:
	enum class CamType { Mesh, GUI };

	Ref<Camera> cam; // null = the one on this object
	CamType camType = CamType::Mesh;
	Listeners<KeshCamera&> listenCullRender, listenPreRender, listenPostRender;

private:
	void OnWake() override;
	void OnEnabled() override;
	void OnDisabled() override;
	void OnPreCull() override { listenCullRender.Raise(*this); }
	void OnPreRender() override { listenPreRender.Raise(*this); }
	void OnPostRender() override { listenPostRender.Raise(*this); }
};

// A mesh that the KeshRenderHandler draws with the layer of its object.
class KeshMeshRenderer : public KeshBehavior {
	COMPONENT(KeshMeshRenderer, KeshBehavior)

public:
	// Draws the mesh at the object's position and rotation, unscaled. `camera` must be the one that is rendering.
	void OnRenderNow(const Camera& camera);

	Ref<Mesh> useMesh;
	Ref<Material> nmMaterial;

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	virtual void onRenderNow() {} // runs just before each draw

private:
	int registeredLayer_ = 0; // the object's layer may change while it is registered
};

// A test mesh that turns about the y axis.
class debug_rendermesh : public KeshMeshRenderer, public IKeshUpdate_UpdateSingle {
	COMPONENT(debug_rendermesh, KeshMeshRenderer)

public:
	float angle = 0; // degrees

private:
	void OnUpdate() override;
	void onRenderNow() override;
};

// Renders the registered cameras in the late phase, by ascending depth; only the first one clears.
class KeshRenderHandler : public KeshBehavior, public IKeshUpdate_LateSingle {
	COMPONENT(KeshRenderHandler, KeshBehavior)

public:
	enum class RenderOrder { First, Second, Pass1, Pass2, Pass3, HUD, UI, UI_Overlay, Last };

	static KeshRenderHandler* instance(); // null if no scene has one

	// The named render layers, looked up in both directions.
	static std::optional<RenderOrder> layerName2Index(std::string_view name);
	static std::string_view layerIndex2Layer(RenderOrder order); // empty if it has no name

	// Among cameras of equal depth, the newest is rendered first.
	static void RegisterCamera(KeshCamera& camera);
	static void UnRegisterCamera(KeshCamera& camera);
	static void Enable(int layerIndex, KeshMeshRenderer& renderer);
	static void Disable(int layerIndex, KeshMeshRenderer& renderer);

	Color currentClearColor{1, 0, 0, 0};

private:
	void OnWake() override;
	void OnEnabled() override;
	void OnDisabled() override;
	void OnLateUpdate() override { renderAllCameras(); }

	static void renderAllCameras();
	static void setupClearCamera();
	static void ClearIfFirst(KeshCamera& camera);
	static void DrawGroups(const Camera& camera);
	static void doRenderLayer(int layerIndex, const Camera& camera);
};
