#include "ui/screens/UIControlBase.h"

#include "engine/objects/Describe.h"
#include "ui/screens/PageLayoutBase.h"
#include "ui/screens/UIFadeAnimator.h"

DESCRIBE(UIControlBase, (myPage, autoClickBlinkAnimators), ())

void UIControlBase::OnWake() {
	KeshBehavior::OnWake();
	if (myPage == nullptr) myPage = Owner().FindAbove<PageLayoutBase>();
	if (autoClickBlinkAnimators.empty())
		if (auto* beside = Owner().Find<UIFadeAnimator>()) autoClickBlinkAnimators.emplace_back(beside);
}

void UIControlBase::Blink() {
	for (const Ref<UIFadeAnimator>& animator : autoClickBlinkAnimators)
		if (Alive(animator)) animator->OnActiveBlink();
}
