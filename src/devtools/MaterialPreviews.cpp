#include "devtools/MaterialPreviews.h"

#include "engine/objects/Describe.h"
#include "extras/math/ColorSpaces.h"
#include "palette/TextureGenerator.h"

DESCRIBE(bakeLightPlane, (laserType, colorSet, showTextureMaterial), (init))
DESCRIBE(Update_iPad_Materials,
		 (updateMaterial, materialColor, sunLight, moonLight, fillLight, sunRoughness, moonRoughness, fillRoughness,
		  sunGlossiness, moonGlossiness, fillGlossiness, sunColor, moonColor, fillColor, sunSpecular, moonSpecular,
		  fillSpecular),
		 ())

// L, a and b without their usual scale factors.
static Vec4 NormalizedLab(Color color, float w) {
	const Vec3 lab = Colors::Rgb2Lab(color, 0.4545f);
	return {lab.x / 100, lab.y / 500, lab.z / 200, w};
}

void bakeLightPlane::init() {
	const Ref<Renderer> renderer = Owner().Find<Renderer>();
	if (!Alive(mat)) {
		renderer->materials = {showTextureMaterial->Copy()};
		mat = renderer->materials.front();
	}
	mat->Set(Property("_MainTex"), TextureGenerator::GetTextureByColor4Type(colorSet, laserType).texture);
}

void Update_iPad_Materials::OnFrame() {
	updateMaterial->Set(Property("_TexColorLAB"), NormalizedLab(materialColor, 1));
	for (float* value :
		 {&sunRoughness, &moonRoughness, &fillRoughness, &sunGlossiness, &moonGlossiness, &fillGlossiness})
		*value = std::max(*value, 0.0f);
	WriteLight("_Sun", sunLight, sunRoughness, sunGlossiness, sunColor, sunSpecular);
	WriteLight("_Moon", moonLight, moonRoughness, moonGlossiness, moonColor, moonSpecular);
	WriteLight("_Fill", fillLight, fillRoughness, fillGlossiness, fillColor, fillSpecular);
}

void Update_iPad_Materials::WriteLight(const std::string& prefix, const Ref<SceneObject>& light, float roughness,
									   float glossiness, Color color, Color specular) const {
	if (Alive(light)) {
		const Vec3 direction = light->Forward();
		updateMaterial->Set(Property(prefix + "Direction"), Vec4{direction.x, direction.y, direction.z, 0});
	}
	updateMaterial->Set(Property(prefix + "Glossiness"), glossiness);
	updateMaterial->Set(Property(prefix + "ColorLAB"), NormalizedLab(color, roughness));
	updateMaterial->Set(Property(prefix + "SpecularLAB"), NormalizedLab(specular, glossiness));
}
