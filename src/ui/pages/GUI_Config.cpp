#include "ui/pages/GUI_Config.h"

#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "persistence/Player_Pellucor.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/screens/PageInstance.h"
#include "ui/screens/PanelManager.h"

#include <utility>

DESCRIBE(GUI_Config, (cachedSelectorSliders),
		 (OnCategoryGeneral, OnCategoryControls, OnCategorySocial, OnCategoryMoreGames, OnClickedMainmenu))

const Ref<GUI_Config>& GUI_Config::instance() { return PageInstance<GUI_Config>(); }

void GUI_Config::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	for (const Ref<UIControlSlider>& bar : cachedSelectorSliders) bar->ForceSetValues(0);
	GameManager::Progress().SetTutorialConfigSeen(true);
	if (std::exchange(HackOpenControlsDirectly, false)) OnCategoryControls();
}

void GUI_Config::OnUpdateTick(float guiTick) {
	constexpr float FILLS_PER_SECOND = 14;
	GUI_Base::OnUpdateTick(guiTick);
	if (!IsVisible()) return;
	const size_t selected = size_t(Tabs().GetShownPageIndex());
	for (size_t tab = 0; tab < cachedSelectorSliders.size(); tab++) {
		UIControlSlider& bar = *cachedSelectorSliders[tab];
		bar.SetValue01(bar.Value01() + (tab == selected ? guiTick : -guiTick) * FILLS_PER_SECOND);
	}
}

void GUI_Config::OnClickedMainmenu() {
	GameManager::DoPersistentSaveNOW();
	PanelManager::ShowView_Stacked(PanelManager::common_MainMenu, PanelManager::TransitionType::Reversing);
}
