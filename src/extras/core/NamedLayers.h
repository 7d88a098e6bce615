// Layers and layer masks by name.
#pragma once

#include "engine/render/Layers.h"

#include <string_view>

class SceneObject;

namespace HelperFuncs {
inline constexpr std::string_view uiLayerMasks[] = {"UI",
													"UI_Single_1",
													"UI_Single_2",
													"UI_Single_3",
													"MI_Multitouch_0_Render",
													"MI_Multitouch_1",
													"MI_Multitouch_2",
													"MI_Multitouch_3"};

inline int Layer4GameObjectByName(std::string_view name) { return Layers::Index(name); }
inline uint32_t LayerMask4Name(std::string_view name) { return Layers::Mask(Layers::Index(name)); }
inline uint32_t maskGround() { return LayerMask4Name("Ground"); }
void FixUILayerMask(SceneObject& object); // moves it to "UI" unless it is on one of uiLayerMasks
} // namespace HelperFuncs
