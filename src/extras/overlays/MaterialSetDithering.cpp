#include "extras/overlays/MaterialSetDithering.h"

#include "engine/canvas/RawImage.h"
#include "engine/objects/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "extras/visuals/Dithering.h"
#include "mesh/KeshMaterial.h"

DESCRIBE(MaterialSetDithering, (intensityScale, uiDitheringMaterial), ())

void MaterialSetDithering::OnStart() {
	if (RawImage* image = Owner().Find<RawImage>()) {
		cloneMaterial = uiDitheringMaterial->Copy();
		image->material = cloneMaterial;
	} else {
		const Ref<MeshRenderer> renderer = Owner().Find<MeshRenderer>();
		cloneMaterial = renderer->materials.at(0)->Copy();
		renderer->materials[0] = cloneMaterial;
	}
	const Vec2 tiling = Colors::DitheringScaleForCurrentRenderingSize();
	cloneMaterial->Set(KeshMaterial::Property_DitherTexture, Colors::Get8x8DitheringTexture());
	cloneMaterial->Set(Property("_Intensity"), intensityScale);
	cloneMaterial->Set(KeshMaterial::Property_ScreenInfo, Vec4{tiling.x, tiling.y, 0, 0});
}

void MaterialSetDithering::OnDestroyed() {
	if (Alive(cloneMaterial)) Destroy(*cloneMaterial);
}
