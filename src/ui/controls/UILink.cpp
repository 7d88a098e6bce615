#include "ui/controls/UILink.h"

#include "engine/objects/Describe.h"
#include "persistence/services/Open.h"
#include "ui/controls/UIFadeAnimator.h"

DESCRIBE(UILink, (address), ())

void UILink::OnPanelShow() {
	if (auto* animator = Owner().Find<UIFadeAnimator>()) animator->isFaderActive = !Open::Address(address).empty();
}
