// Panels without pages: they switch plain objects on and off. No scene of the game holds one.
#pragma once

#include "ui/screens/Panel.h"

namespace ZELCore::Panels {
class Panel_MainMenu : public Panel {
	COMPONENT(Panel_MainMenu, Panel)
public:
	void OnEvent(PanelEvent event) override;

protected:
	void OnWake() override;
};
} // namespace ZELCore::Panels

class Panel_Config : public Panel {
	COMPONENT(Panel_Config, Panel)
public:
	void OnEvent(PanelEvent event) override;
	// A stress test for developers: four workers count to ten million each, and the last one logs the sum.
	void OnDebugParallel();

protected:
	void OnWake() override;
};

class Panel_Pause : public Panel {
	COMPONENT(Panel_Pause, Panel)
public:
	void OnEvent(PanelEvent event) override;
	void OnResume();
	void OnConfig();
	void OnStory();

protected:
	void OnWake() override;
	Ref<SceneObject> rootPauseContextMenu, rootCornerButtons;
};

class Panel_FPS : public Component {
	COMPONENT(Panel_FPS, Component)
};
