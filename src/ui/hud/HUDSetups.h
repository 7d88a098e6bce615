#pragma once

#include "core/runtime/Singleton.h"
#include "shapes/ShapeSetupBase.h"

class HUDItem;

// The templates of the HUD's icons: crosshairs, target markers, dots. Meshed once, from the shapes below this object.
class HUDSetups : public Singleton<HUDSetups>, public MeshStoreRoot {
	COMPONENT(HUDSetups, Singleton)
public:
	static constexpr std::string_view Name_LockableTarget = "lockable";
	static constexpr std::string_view Name_LockedTarget = "locked";
	static constexpr std::string_view Name_DotSmall = "dotsmall";
	static constexpr std::string_view Name_Countdown = "poweruptimer2";
	static constexpr std::string_view Name_FlyNoseDirectionCenterCross = "centercross";

	// The template of an icon type, hidden and without materials: instantiate its object. Null for an unknown type.
	static HUDItem* GetOriginal(std::string_view typeName);
	static std::vector<std::string> getListOfAllNames();
	static void Warmup();

	void initSingleton() override;

private:
	void createFullMesh(ShapeSetupBase& setup);
};
