#pragma once

#include "ui/screens/GUI_Base.h"
#include "ui/screens/PanelManager.h"

#include <memory>
#include <string>
#include <vector>

struct RegisteredPanels {
	std::string panelName;
	PanelEvent reportedEvent = PanelEvent::None; // the last Show or Hide delivered
	PanelHandler* handler = nullptr;             // null once it has unregistered
	Ref<GUI_Base> guiBase;
	Color fadeColor, clearColor{0, 0, 0, 1};
	std::string currentPanelMusic;
	PanelConfig panelFlags = PanelConfig::Blocking;

	bool HasFlag(PanelConfig flag) const { return (panelFlags & flag) == flag; }
	PanelConfig GetBannerType() const; // where a banner advert may be placed
	void SendEvent(PanelEvent event);  // drops a repeated Show or Hide
};
using PanelRecord = std::shared_ptr<RegisteredPanels>;

// One entry of the panel stack: a main panel and the overlays opened over it.
struct ViewGroup {
	PanelRecord mainPanel;
	std::vector<PanelRecord> tabs; // the last one is on top

	const PanelRecord& Shown() const { return tabs.empty() ? mainPanel : tabs.back(); }
	const std::string& panelName() const { return Shown()->panelName; }
	bool IsOverlaysShown() const { return !tabs.empty(); }
	bool HasFlag(PanelConfig flag) const { return Shown()->HasFlag(flag); }
	PanelConfig GetBannerType() const { return Shown()->GetBannerType(); }
	bool isGamePaused() const;
	bool isBatterySaving() const { return AnyHas(PanelConfig::BatterySaver); }
	bool isForce60() const { return AnyHas(PanelConfig::Full60); }
	void SendEvent(PanelEvent event);

private:
	bool AnyHas(PanelConfig flag) const { return HasFlag(flag) || mainPanel->HasFlag(flag); }
};
