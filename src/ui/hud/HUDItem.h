#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/MeshRenderer.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

// One icon of the HUD: a flat mesh with a material of its own. HUDController pools and places them.
class HUDItem : public EngBehavior {
	COMPONENT(HUDItem, EngBehavior)
public:
	static constexpr float INFINITE_LIFETIME = 100000;
	static float TARGETABLE_LIFETIME(); // of a target marker, in seconds: the faster the flight, the shorter

	void Init();  // clones the materials, once
	void Reset(); // hides it and restarts its lifetime
	bool SetVisibility(bool visible);
	bool IsVisible() { return myMeshRenderer().IsEnabled(); }
	void SetupMaterial(float bright, ColorSet newColor);
	float LifeLerp() const { return Clamp01(lifeTime / maxLifetime); }
	MeshRenderer& myMeshRenderer();

	ColorSet color = ColorSet::Red;
	LightningCurve curve = LightningCurve::Laser2;
	float brightness = 0.8f;

	Vec3 wantedWPos;      // the world position that it marks
	float CustomLerp = 0; // progress of a timer icon, 0..1
	uint32_t LastUpdatedAtFrame = 0;
	float lifeTime = 0;                    // in seconds of game time
	float maxLifetime = INFINITE_LIFETIME; // the age at which it hides

protected:
	void OnDestroyed() override;

private:
	Ref<MeshRenderer> mr;
	std::vector<Ref<Material>> clonedMaterials;
};
