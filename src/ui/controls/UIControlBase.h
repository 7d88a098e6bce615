#pragma once

#include "core/runtime/KeshBehavior.h"

#include <vector>

class PageLayoutBase;
class UIFadeAnimator;

// Something on a page that is pressed, or that shows a value.
class UIControlBase : public KeshBehavior {
	COMPONENT(UIControlBase, KeshBehavior)
public:
	virtual void OnControlTick(float /*tick*/) {}
	virtual void OnPanelHide() {}
	virtual void OnPanelShow() {}

protected:
	static constexpr int NOT_PRESSED = -100; // no finger has this number

	void OnWake() override;
	void Blink();

	Ref<PageLayoutBase> myPage;
	std::vector<Ref<UIFadeAnimator>> autoClickBlinkAnimators; // flare up on every click
};
