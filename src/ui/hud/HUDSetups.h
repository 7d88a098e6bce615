#pragma once

#include "core/runtime/Singleton.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"
#include "shapes/ShapeSetupBase.h"

// The icons that hang before the player: crosshairs, target marks, dots. Made once, at the start.
class HUDSetups : public Singleton<HUDSetups>, public MeshStoreRoot {
	COMPONENT(HUDSetups, Singleton)
public:
	static constexpr std::string_view Name_LockableTarget = "lockable", Name_LockedTarget = "locked",
									  Name_DotSmall = "dotsmall", Name_Countdown = "poweruptimer2",
									  Name_FlyNoseDirectionCenterCross = "centercross";

	struct OriginalHUDItem {
		Ref<SceneObject> mesh; // hidden and without materials: make copies of it
		ColorSet color = ColorSet::Green;
		LightningCurve curve = LightningCurve::Laser1;
		float brightness = 1;
	};
	static const OriginalHUDItem* GetOriginal(std::string_view typeName); // none when there is no such icon
	static std::vector<std::string> getListOfAllNames();
	static void Warmup();

	void initSingleton() override;
};
