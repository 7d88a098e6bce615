#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/MeshRenderer.h"

class KeshMaterial;
struct VisualSettings;

// Sits on a master mesh and its clones. Gives a clone its own materials and colors, and shows or hides it.
class MeshRendererLinker : public EngBehavior {
	COMPONENT(MeshRendererLinker, EngBehavior)
public:
	enum class RenderingMode { Game3D, UI3D };

	void SetKeshMaterial(const KeshMaterial* material, const VisualSettings& visSettings);
	void FreeMaterials();
	Ref<Material> hackGetMainMaterial() const; // null before SetKeshMaterial
	void ChangeRenderingMode(RenderingMode mode);
	void ShowAllMeshRenderers() { SetVisibility(true); }
	void HideAllMeshRenderers() { SetVisibility(false); }

protected:
	void OnDestroyed() override { FreeMaterials(); }

private:
	void SetVisibility(bool visible);
	void UpdateMaterialFlatRatio();

	std::vector<Ref<Material>> clonedMaterials; // the surface, then the glowing edges
	RenderingMode lastSetMode = RenderingMode::Game3D;
};
