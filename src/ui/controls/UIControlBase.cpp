/*
 * Fills in a control's page and blink animators where none were set, and flashes those animators
 * on request.
 */
#include "ui/controls/UIControlBase.h"

#include "engine/objects/Describe.h"
#include "ui/controls/UIFadeAnimator.h"
#include "ui/screens/PageLayoutBase.h"

DESCRIBE(UIControlBase, (myPage, autoClickBlinkAnimators), ())

void UIControlBase::OnWake() {
	KeshBehavior::OnWake();
	if (myPage == nullptr) myPage = Owner().FindAbove<PageLayoutBase>();
	// The animator on the same object is only a fallback for an empty list.
	if (autoClickBlinkAnimators.empty())
		if (auto* beside = Owner().Find<UIFadeAnimator>()) autoClickBlinkAnimators.emplace_back(beside);
}

void UIControlBase::Blink() {
	for (const Ref<UIFadeAnimator>& animator : autoClickBlinkAnimators)
		if (Alive(animator)) animator->OnActiveBlink();
}
