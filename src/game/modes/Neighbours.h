#pragma once

// What the modes call of others. Those that aren't built yet do nothing.

#include <string_view>

#if __has_include("ui/screens/PanelManager.h")
#include "ui/screens/PanelManager.h"
#else
namespace PanelManager {
inline bool ShowView_Stacked(std::string_view) { return true; }
}
#endif

#if __has_include("game/startup/LogoController.h")
#include "game/startup/LogoController.h"
#else
namespace LogoController {
inline void HideLogo() {}
inline void DoFadeOutNow() {}
inline bool HasFinished() { return true; }
}
#endif

#if __has_include("game/startup/VireZazivuzi.h")
#include "game/startup/VireZazivuzi.h"
#else
namespace VireZazivuzi {
inline void DoAnimateOutNow() {}
inline bool HasFinished() { return true; }
}
#endif

#if __has_include("input/KeshTouchModule.h")
#include "input/KeshTouchModule.h"
#else
namespace KeshTouchModule {
inline void SetGameInputActive(bool) {}
}
#endif

#if __has_include("visuals/SkyboxCreator.h")
#include "visuals/SkyboxCreator.h"
#else
namespace SkyboxCreator {
inline void CreateBox() {}
}
#endif

#if __has_include("ui/screens/hud/GUI_ZenHUD.h")
#include "ui/screens/hud/GUI_ZenHUD.h"
#else
namespace GUI_ZenHUD {
inline void ResetAtZenLogicFirstBit() {}
}
#endif
