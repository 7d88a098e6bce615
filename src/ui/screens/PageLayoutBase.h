#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "ui/controls/UIAnimatorBase.h"

#include <vector>

class GUI_Base;
class RectTransform;
class UIControlBase;
class UIFadeAnimator;
class UIOrdererBase;

// The child pages that code flips to, by their place among their siblings.
enum class PageFlipIDs {
	Main = 0,
	Page_Second = 1,
	Page_Levels = 0,
	Page_Weapons = 1,
	Page_Upgrade = 2,
	Page_Config_General = 0,
	Page_Config_Controls = 1,
	Page_Config_Social = 2,
	Page_Config_MoreGames = 3,
	StageArea = 0,
	StageEmpty = 1
};

// A part of a page that comes and goes as a whole and may slide in from an edge of the screen: it owns the elements and
// controls on it, and child pages of which it shows one at a time, or all.
class PageLayoutBase : public EngBehavior {
	COMPONENT(PageLayoutBase, EngBehavior)
public:
	enum class HackVisibilityMode { Normal, ForceCentered, ForceHide };
	enum class PageShowMode { ShowOnePageAtATime, ShowAll };
	enum class AnimationDirection { None, Left, Right, Top, Bottom }; // an edge of the screen

	virtual void OnPageTick(float guiTick);
	virtual void WillShow();
	virtual void WillHide() {}

	void ShowLastPages_R(FadeMode fadeMode);
	void HideAll_R(FadeMode fadeMode);
	void DoPageFlip(PageFlipIDs newPage);
	void InitialForceEnable_R();
	void InitialForceHide();

	bool IsVisible() const;
	void SetVisible(bool visible); // tells the page when that is a change
	bool IsAnimating() const { return animDirection != 0; }
	bool IsAnimFullyVisible() const { return curAnimLerp >= 1; }
	bool IsAnyElementVisible() const;
	PageLayoutBase* GetShownPage() const; // none when there is no such child
	PageFlipIDs GetShownPageIndex() const { return curChildLayoutShown; }
	bool ImRoot() const { return myParentLayout == nullptr; }
	PageLayoutBase& GetRootPage();

	void AddedNewFadeAnimator(UIFadeAnimator& animator);
	void RemoveDestroyedFadeAnimator(UIFadeAnimator& animator);

	HackVisibilityMode hackVisMode = HackVisibilityMode::Normal;

protected:
	void OnWake() override;
	void OnStart() override;

	Ref<PageLayoutBase> myParentLayout;
	Ref<GUI_Base> myPanel;
	PageShowMode pageVisibilityMode = PageShowMode::ShowOnePageAtATime;
	std::vector<Ref<PageLayoutBase>> childPageLayouts;
	std::vector<Ref<UIFadeAnimator>> allAnimators;
	std::vector<Ref<UIControlBase>> allControls;
	Ref<RectTransform> moverTform;                                        // what slides; none: the own rectangle
	AnimationDirection fadePrimaryDirection = AnimationDirection::None;   // comes from there
	AnimationDirection fadeSecondaryDirection = AnimationDirection::None; // goes there; the other way on the way back
	float animSpeedInSeconds = 0.33f, animSpeedOutSeconds = 0.25f;

private:
	template<class Action> void ForEachShownChild(Action&& action);
	void HideParts(FadeMode fadeMode);
	void forceHide_R();
	void doPageTransition(float guiTick);
	void updatePagePosition();
	Vec2 HiddenPosition(AnimationDirection edge) const;

	float animDirection = 0; // seconds of the running slide, negative on the way out
	float curAnimLerp = 0;   // 1 in its place, 0 beyond the edge
	PageFlipIDs curChildLayoutShown = PageFlipIDs::Main;
	Vec2 visibilePosition;
	std::vector<Ref<UIOrdererBase>> hackAllUIOrders;
	bool isVisible = false;
};

// A block of a page that writes one kind of information.
class FillerBase : public EngBehavior {
	COMPONENT(FillerBase, EngBehavior)
public:
	virtual void OnTick(float /*tick*/) {}
	PageLayoutBase& Page() const { return *myPage; }

protected:
	virtual void initRefs() {}
	void OnWake() override;

	Ref<PageLayoutBase> myPage;
	Ref<RectTransform> rtform;
};
