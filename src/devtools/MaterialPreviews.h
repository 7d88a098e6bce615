// Components that feed a material, so that it can be judged on a test object.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Renderer.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

// Shows one of the rims' lookup textures on this object's renderer.
class bakeLightPlane : public EngBehavior {
	COMPONENT(bakeLightPlane, EngBehavior)

public:
	void init();

	RimCurve laserType = RimCurve::DualLaser;
	ColorSet colorSet = ColorSet::Lime;
	Ref<Material> showTextureMaterial; // a template: the plane draws with a copy

private:
	Ref<Material> mat;
};

// Writes a surface color and three directional lights into a material every frame, all colors in Lab space.
class Update_iPad_Materials : public EngBehavior {
	COMPONENT(Update_iPad_Materials, EngBehavior)

public:
	Ref<Material> updateMaterial;
	Color materialColor{0.9f, 0.7f, 0.4f, 0};

	Ref<SceneObject> sunLight, moonLight, fillLight; // each shines along its forward axis
	float sunRoughness = 2.5f, moonRoughness = 2.5f, fillRoughness = 2.5f;
	float sunGlossiness = 50, moonGlossiness = 50, fillGlossiness = 50;
	Color sunColor{1, 1, 1, 0};
	Color moonColor{0.1f, 0.1f, 0.1f, 0};
	Color fillColor{0.1f, 0.1f, 0.1f, 0};
	Color sunSpecular, moonSpecular, fillSpecular;

private:
	void OnFrame() override;
	void WriteLight(const std::string& prefix, const Ref<SceneObject>& light, float roughness, float glossiness,
					Color color, Color specular) const;
};
