#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/MeshRenderer.h"

class KeshMaterial;
struct VisualSettings;

// Stands on a built mesh and on its copies: gives a copy materials of its own, and its colours.
class MeshRendererLinker : public EngBehavior {
	COMPONENT(MeshRendererLinker, EngBehavior)
public:
	enum class RenderingMode { Game3D, UI3D };

	void SetKeshMaterial(const KeshMaterial* material, const VisualSettings& visSettings);
	void FreeMaterials();
	Ref<Material> hackGetMainMaterial() const; // none before it has materials
	void ChangeRenderingMode(RenderingMode mode);
	void ShowAllMeshRenderers() { SetVisibility(true); }
	void HideAllMeshRenderers() { SetVisibility(false); }

protected:
	void OnDestroyed() override { FreeMaterials(); }

private:
	void SetVisibility(bool visible);
	void UpdateMaterialFlatRatio();

	std::vector<Ref<Material>> clonedMaterials; // the surface's, then that of its glowing edges
	RenderingMode lastSetMode = RenderingMode::Game3D;
};
