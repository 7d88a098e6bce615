// The switchboard of all screens. A screen, here a panel, registers itself by name, and the game asks for it by name.
// A panel opens either as a screen of its own or, as an overlay, over the present one. One switch runs at a time:
// the old screen fades, then the new one comes; requests made meanwhile wait in line. The panel on top also says
// whether the game pauses, how the screen is cleared, and what frame rate is worth its battery.
#pragma once

#include "core/containers/Listeners.h"
#include "engine/base/Math.h"

#include <memory>
#include <string_view>
#include <vector>

class GUI_Base;

// What a panel hears of.
enum class PanelEvent { None, Show, Hide, WillHide, Changed };

// How a panel behaves; any of these together.
enum class PanelConfig {
	Blocking = 1,
	Overlayed = 2,    // opens over the present screen, at once
	KeepLit = 4,      // the screen never goes dark
	BatterySaver = 8, // half the frame rate will do
	Full60 = 16,      // the highest frame rate
	NoGamePause = 32, // the game goes on behind it
	BackToMain = 64,  // going back from it closes all overlays
	FastSwitch = 128, // fades within a frame or so
	CanShowBanner_Bottom = 256,
	CanShowBanner_BottomRight = 512,
	CanShowBanner_BottomLeft = 1024,
	InstantFade = 2048, // is there when the request returns
	IgnoreInitialBlackFade = 4096,
	ShowCredits = 8192, // with the player's credits
	NeedsGyro = 16384
};
constexpr PanelConfig operator|(PanelConfig a, PanelConfig b) { return PanelConfig(int(a) | int(b)); }
constexpr PanelConfig operator&(PanelConfig a, PanelConfig b) { return PanelConfig(int(a) & int(b)); }
constexpr PanelConfig operator~(PanelConfig a) { return PanelConfig(~int(a)); }

struct PanelHandler {
	virtual void OnEvent(PanelEvent event) = 0;

protected:
	~PanelHandler() = default;
};

struct ViewGroup;

namespace PanelManager {
enum class TransitionType { Continuing, Reversing }; // pages slide the other way on the way back

constexpr std::string_view common_Empty = "empty", common_FPSRootMenu = "fps_rootmenu", common_MainMenu = "mainmenu",
						   common_LevelSelection = "levelselection", common_WeaponSelection = "weaponselection",
						   common_GameView = "game", common_Score = "score", common_Countdown = "countdown",
						   common_Pause = "pause", common_GameHUD = "gamehud", common_ZenHUD = "zenhud",
						   common_Config = "config", common_Calibrate = "calibrate", common_Languages = "languages",
						   common_Saving = "saving", common_Leaderboard = "leaderboard",
						   common_Achievements = "achievements", common_Dialog = "dialog", common_Adverts = "adverts",
						   common_Credits = "credits", common_Story = "story";

// The page, if there is one, is ticked in each frame, also while it is hidden.
void RegisterPanel(std::string_view name, PanelHandler* handler, GUI_Base* page, Color fadeColor, PanelConfig flags);
void UnregisterPanel(std::string_view name);

// Shows the panel now, or as soon as the running switch and those that wait before it are through: then false.
bool ShowView_Stacked(std::string_view name, TransitionType type = TransitionType::Continuing);
bool ShowEmpty_User();
void ShowView_Force(std::string_view name); // even while a switch runs
void GoBack_User();                         // from the top overlay, or to the screen before
void GoBackForced();
void ForceHidePanel(std::string_view name);

bool CanSwitchPanel(); // no switch is running
bool CanSwitchToPanel(std::string_view name);
bool IsTransitioning();
bool IsBlackOutOrGoing();
bool IsShowingPanel(std::string_view name);
bool IsPanelExists(std::string_view name);
bool IsOverlayPanel(std::string_view name);
bool IsPausingPanel();
bool IsShowCreditsPanel();
TransitionType curTransitionType();
const ViewGroup* CurrentGroup(); // none before the first panel is shown
float blackValue();              // how far the present switch has faded, 0..1
void SetBlackValue(float value);
const std::vector<std::shared_ptr<ViewGroup>>& debugGetPanelStack(); // the last one is shown

PanelConfig GetFlagsForPanel(std::string_view name);
void SetFlagsForPanel(std::string_view name, PanelConfig flags);
void AddFlagForPanel(std::string_view name, PanelConfig flags);
void RemFlagForPanel(std::string_view name, PanelConfig flags);
void SetCameraClearColor(std::string_view name, Color color);
void SetCameraClearColor4AllPanels(Color color);
void UpdateCurrentMusicToPanel(std::string_view musicFile);

// The black-out and popup pages are no panels; they install these queries when they wake.
void SetBlackOutTest(bool (*isBlackOut)());
void SetPopupTest(bool (*isPopupOpen)());

Listeners<>& PanelChanges(); // told whenever the old screen has gone and the new one comes

void DoUpdateTick4AllPanels(float gameTick, float guiTick);
}
