#pragma once

#include "engine/canvas/Graphic.h"

class KeshMaterial;

// Gives the graphic on the same object its own clone of a material, and sets its brightness from a visual power (0..1).
class UIEffectBase : public MeshEffect {
	COMPONENT(UIEffectBase, MeshEffect)
public:
	enum class ShowMode { VisibleOver0, VisibleAt1 }; // visible at any power, or only at full power

	float CurVisualPower() const { return _curVisualPower; }
	void SetCurVisualPower(float power);
	void SetCurVisualPowerOffset(float offset); // raises the brightness by that fraction
	void ForceVisualPower(float power);         // doesn't clamp, and always updates the material
	void ForceUpdateShaders();
	void debugCreateMaterials() { createMaterials(); }
	float GetCurrentVisualBrightness() const;
	float GetCurrentGlowBrightness() const;
	void forceFreeMaterials();
	bool IsNullMaterial() const { return !usedKeshMaterial || clonedMaterial == nullptr; }
	const Ref<Material>& getOrCloneMaterials(); // null if there is no material to clone

	ShowMode showMode = ShowMode::VisibleOver0;
	float MaxShownBrightness = 1;

protected:
	virtual void createMaterials() {}
	virtual void OnPowerChange() {}
	virtual void GetKeshMaterial() {} // sets usedKeshMaterial if it is still null
	virtual void updateShaderValues();

	void Modify(VertexBuilder&) override {}
	void OnDestroyed() override;

	float _curVisualPower = -0.1f; // out of range, so that the first value counts as a change
	float _curVisualPowerOffset = 0;
	KeshMaterial* usedKeshMaterial = nullptr;
	Ref<Material> clonedMaterial;
};
