#pragma once

#include "core/runtime/KeshBehavior.h"

class Canvas;
class PageLayoutBase;
class Raycaster;
class RectTransform;
class UIFadeAnimator;

// The base of every page: menus, HUDs and popups. Each has its own canvas, which stays enabled until the last element
// has faded out. References that the page file leaves unset are looked up in the hierarchy.
class GUI_Base : public KeshBehavior {
	COMPONENT(GUI_Base, KeshBehavior)
public:
	bool IsVisible() const { return _imVisible; }
	bool IsMyPanelVisible() const { return _imVisible; }
	bool IsComingFromBlackout() const; // the page before this one was the black-out

	virtual void RestoreVisibility(); // called when its panel is shown
	virtual void HidePanel();
	virtual void OnUpdateTick(float guiTick); // called every frame, visible or not

	void InitialForceEnable(); // activates all its objects, then hides the page
	void ForceHide();          // without a fade

protected:
	virtual bool IsBlackOutPage() const { return false; }
	virtual void initRefs() {} // looks up the labels and controls that the page drives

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
