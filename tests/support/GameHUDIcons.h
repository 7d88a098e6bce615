#pragma once

#include "engine/render/MeshRenderer.h"
#include "engine/resources/Scenes.h"
#include "ui/hud/HUDController.h"
#include "ui/hud/HUDItem.h"
#include "ui/hud/HUDSetups.h"

#include <string_view>
#include <vector>

// The HUD's icons of that type that are shown.
inline std::vector<HUDItem*> VisibleIcons(std::string_view type) {
	const Mesh* mesh = HUDSetups::GetOriginal(type)->myMeshRenderer().DrawnMesh();
	std::vector<HUDItem*> icons = Scenes::FindFirst<HUDControlRoot>()->Owner().AllBelow<HUDItem>();
	std::erase_if(icons,
				  [&](HUDItem* icon) { return icon->myMeshRenderer().DrawnMesh() != mesh || !icon->IsVisible(); });
	return icons;
}
