#include "ui/screens/GUI_Base.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"
#include "ui/controls/UIFadeAnimator.h"
#include "ui/screens/PageLayoutBase.h"

DESCRIBE(GUI_Base, (mainFlipper, fullScreenRaycastAnimator, myCanvas, myGraphicRaycaster, rtform), ())

namespace {
struct LastPages {
	static constexpr size_t MAX_COUNT = 4;
	std::vector<Ref<GUI_Base>> pages;
};
} // namespace

const std::vector<Ref<GUI_Base>>& StackOfLastVisiblePanels() { return PerApp<LastPages>().pages; }

bool GUI_Base::IsComingFromBlackout() const {
	const auto& pages = StackOfLastVisiblePanels();
	return pages.size() >= 2 && pages[1]->IsBlackOutPage();
}

void GUI_Base::OnWake() {
	KeshBehavior::OnWake();
	if (mainFlipper == nullptr) mainFlipper = Owner().FindBelow<PageLayoutBase>();
	if (myCanvas == nullptr) myCanvas = Owner().FindAbove<Canvas>();
	if (myGraphicRaycaster == nullptr) myGraphicRaycaster = Owner().FindAbove<Raycaster>();
}

void GUI_Base::OnEnabled() {
	rtform = dynamic_cast<RectTransform*>(&Owner());
	initRefs();
	KeshBehavior::OnEnabled();
}

void GUI_Base::RestoreVisibility() {
	auto& pages = PerApp<LastPages>().pages;
	pages.insert(pages.begin(), this);
	if (pages.size() > LastPages::MAX_COUNT) pages.resize(LastPages::MAX_COUNT);
	showMenu();
}

void GUI_Base::HidePanel() { hideMenu(); }

void GUI_Base::SwitchCanvas(bool on) {
	if (Alive(myCanvas)) myCanvas->SetEnabled(on);
	if (Alive(myGraphicRaycaster)) myGraphicRaycaster->SetEnabled(on);
}

void GUI_Base::showMenu() {
	_imVisible = true;
	if (Alive(mainFlipper)) mainFlipper->ShowLastPages_R(FadeMode::PanelChange);
	SwitchCanvas(true);
}

void GUI_Base::hideMenu() {
	_imVisible = false;
	if (Alive(mainFlipper)) mainFlipper->HideAll_R(FadeMode::PanelChange);
}

void GUI_Base::OnUpdateTick(float guiTick) {
	if (Alive(mainFlipper)) mainFlipper->OnPageTick(guiTick);
	checkVisibility();
}

void GUI_Base::checkVisibility() {
	if (_imVisible || !Alive(myCanvas) || !myCanvas->IsEnabled()) return;
	if (!Alive(mainFlipper) || !mainFlipper->IsAnyElementVisible()) SwitchCanvas(false);
}

void GUI_Base::InitialForceEnable() {
	Owner().SetActive(true);
	if (Alive(mainFlipper)) mainFlipper->InitialForceEnable_R();
	ForceHide();
}

void GUI_Base::ForceHide() {
	_imVisible = false;
	SwitchCanvas(false);
	if (Alive(mainFlipper)) mainFlipper->InitialForceHide();
}
