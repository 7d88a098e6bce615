#pragma once

#include "engine/canvas/Graphic.h"

class KeshMaterial;

// Gives the graphic on the same object a material of its own, and drives how brightly it shines.
class UIEffectBase : public MeshEffect {
	COMPONENT(UIEffectBase, MeshEffect)
public:
	enum class ShowMode { VisibleOver0, VisibleAt1 }; // at any power, or only at full

	float CurVisualPower() const { return _curVisualPower; }
	void SetCurVisualPower(float power);
	void SetCurVisualPowerOffset(float offset); // brighter by that part
	void ForceVisualPower(float power);         // unclamped, and with a refresh in any case
	void ForceUpdateShaders();
	void debugCreateMaterials() { createMaterials(); }
	float GetCurrentVisualBrightness() const;
	float GetCurrentGlowBrightness() const;
	void forceFreeMaterials();
	bool IsNullMaterial() const { return !usedKeshMaterial || clonedMaterial == nullptr; }
	const Ref<Material>& getOrCloneMaterials(); // none without a kind

	ShowMode showMode = ShowMode::VisibleOver0;
	float MaxShownBrightness = 1;

protected:
	virtual void createMaterials() {}
	virtual void OnPowerChange() {}
	virtual void GetKeshMaterial() {} // finds the kind while there is none
	virtual void updateShaderValues();

	void Modify(VertexBuilder&) override {}
	void OnDestroyed() override;

	float _curVisualPower = -0.1f; // never set: the first value is always a change
	float _curVisualPowerOffset = 0;
	KeshMaterial* usedKeshMaterial = nullptr;
	Ref<Material> clonedMaterial;
};
