#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/MeshRenderer.h"
#include "visuals/catalog/VisualSettings.h"

class KeshMaterial;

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
	void MarkRed(bool isMarked); // shows a wall in the colors of a red one, instead of its own
	// Lets the edges flare up for a moment. Hits during a flare don't start it anew: steady fire must not flash the
	// mesh more than three times a second.
	void ShowHit();

protected:
	void OnFrame() override; // fades the flare
	void OnDestroyed() override { FreeMaterials(); }

private:
	void SetColors(const VisualSettings& look);
	void SetFlare(float flare);
	void SetVisibility(bool visible);
	void UpdateMaterialFlatRatio();

	std::vector<Ref<Material>> clonedMaterials; // the surface, then the glowing edges
	RenderingMode lastSetMode = RenderingMode::Game3D;
	VisualSettings look_;
	bool isMarked_ = false;
	float flare_ = 0; // 1 right after a hit
};
