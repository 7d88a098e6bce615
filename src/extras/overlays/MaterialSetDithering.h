#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/render/Material.h"

// Gives the RawImage or MeshRenderer of a full-screen overlay its own material, set up for ordered dithering.
class MaterialSetDithering : public KeshBehavior {
	COMPONENT(MaterialSetDithering, KeshBehavior)
public:
	float intensityScale = 0.3f;
	Ref<Material> uiDitheringMaterial; // for a RawImage; a renderer's own material is copied instead

private:
	void OnStart() override;
	void OnDestroyed() override;

	Ref<Material> cloneMaterial;
};
