#pragma once

#include "ui/screens/GUI_Base.h"
#include "ui/screens/PageLayoutBase.h"

class UIControlSlider;

// The configuration page: four tabs over four flip pages (ConfigTabs.h). A bar under the selected tab fills up.
class GUI_Config : public GUI_Base {
	COMPONENT(GUI_Config, GUI_Base)
public:
	static const Ref<GUI_Config>& instance();

	void OnCategoryGeneral() { OpenTab(PageFlipIDs::Page_Config_General); }
	void OnCategoryControls() { OpenTab(PageFlipIDs::Page_Config_Controls); }
	void OnCategorySocial() { OpenTab(PageFlipIDs::Page_Config_Social); }
	void OnCategoryMoreGames() { OpenTab(PageFlipIDs::Page_Config_MoreGames); }
	void OnClickedMainmenu();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;

	bool HackOpenControlsDirectly = false; // the next showing opens the controls tab

private:
	PageLayoutBase& Tabs() const { return *mainFlipper->GetShownPage(); }
	void OpenTab(PageFlipIDs tab) { Tabs().DoPageFlip(tab); }

	std::vector<Ref<UIControlSlider>> cachedSelectorSliders; // one per tab, in page order
};
