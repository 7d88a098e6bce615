#pragma once

#include "core/runtime/KeshBehavior.h"

#include <vector>

class PageLayoutBase;
class UIFadeAnimator;

// The base of buttons and sliders. Its flip page ticks it and tells it when the page shows or hides.
class UIControlBase : public KeshBehavior {
	COMPONENT(UIControlBase, KeshBehavior)
public:
	virtual void OnControlTick(float /*tick*/) {}
	virtual void OnPanelHide() {}
	virtual void OnPanelShow() {}

protected:
	static constexpr int NOT_PRESSED = -100; // never a real pointer id

	void OnWake() override;
	void Blink();

	Ref<PageLayoutBase> myPage;
	std::vector<Ref<UIFadeAnimator>> autoClickBlinkAnimators; // flash on every click
};
