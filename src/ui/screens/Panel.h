#pragma once

#include "core/runtime/EngBehavior.h"
#include "ui/screens/PanelManager.h"

#include <string>
#include <vector>

class GUI_Base;

// Registers a page with the panel manager under a name, and shows or hides it on the manager's events.
class Panel : public EngBehavior, public PanelHandler {
	COMPONENT(Panel, EngBehavior)
public:
	using PanelEvent = ::PanelEvent;
	using PanelConfig = ::PanelConfig;
	enum class StartMode { AutoDisableOnStart, ForceThisMenuOnAwake, Nothing, AutoFastHideOnStart };

	void OnEvent(PanelEvent) override {}

protected:
	void RegisterName(Color fadeColor, PanelConfig flags) { RegisterName(panelName, fadeColor, flags); }
	void RegisterName(const std::string& customName, Color fadeColor, PanelConfig flags);
	void UnregisterName() { UnregisterName(panelName); }
	void UnregisterName(const std::string& customName);
	void showRoots(bool show);

	void OnWake() override;
	void OnStart() override;
	void OnDestroyed() override;

	Ref<GUI_Base> guiMenu; // null: the page on the same object, if any
	std::string panelName;
	StartMode autoStartMode = StartMode::AutoDisableOnStart;
	std::vector<Ref<SceneObject>> rootsMenu;

private:
	std::vector<std::string> registeredNames;
};

// The panel of an ordinary page.
class Panel_Generic : public Panel {
	COMPONENT(Panel_Generic, Panel)
public:
	void OnEvent(PanelEvent event) override;

protected:
	void OnWake() override;
	PanelConfig flags =
		PanelConfig::Blocking | PanelConfig::KeepLit | PanelConfig::NoGamePause | PanelConfig::InstantFade;
};

// A panel without a page: only the tunnel is visible.
class Panel_Empty : public Panel {
	COMPONENT(Panel_Empty, Panel)
protected:
	void OnWake() override;
};

// The main menu's panel. It also initializes all pages before the first one is shown.
class Panel_MainMenu : public Panel {
	COMPONENT(Panel_MainMenu, Panel)
public:
	void OnEvent(PanelEvent event) override;

protected:
	void OnWake() override;
	void OnEnabled() override;
	Ref<SceneObject> rootForMenus; // its children carry the pages
	std::vector<Ref<SceneObject>> overlayRootsToEnableOnStart;
};
