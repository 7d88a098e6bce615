#pragma once

#include "core/runtime/KeshBehavior.h"

class Canvas;
class PageLayoutBase;
class Raycaster;
class RectTransform;
class UIFadeAnimator;

// A page of the screen: menus, the displays in flight, popups. It is drawn by a canvas of its own, which goes on until
// the last element has faded out. What it finds in its tree needs not be written in its file.
class GUI_Base : public KeshBehavior {
	COMPONENT(GUI_Base, KeshBehavior)
public:
	bool IsVisible() const { return _imVisible; }
	bool IsMyPanelVisible() const { return _imVisible; }
	bool IsComingFromBlackout() const; // the page before this one was the black-out

	virtual void RestoreVisibility(); // its panel is shown
	virtual void HidePanel();
	virtual void OnUpdateTick(float guiTick); // in each frame, visible or not

	void InitialForceEnable(); // wakes everything, and hides it
	void ForceHide();          // at once

protected:
	virtual bool IsBlackOutPage() const { return false; }
	virtual void initRefs() {} // looks up what the page writes to

	void showMenu();
	void hideMenu();
	void checkVisibility();
	void OnWake() override;
	void OnEnabled() override;

	Ref<PageLayoutBase> mainFlipper;
	Ref<UIFadeAnimator> fullScreenRaycastAnimator;
	Ref<Canvas> myCanvas;
	Ref<Raycaster> myGraphicRaycaster;
	Ref<RectTransform> rtform;

private:
	void SwitchCanvas(bool on);
	bool _imVisible = false;
};

// The pages shown last, newest first.
const std::vector<Ref<GUI_Base>>& StackOfLastVisiblePanels();
