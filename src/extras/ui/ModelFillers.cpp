#include "extras/ui/ModelFillers.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/helpers/ExtensionsText.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/canvas/RawImage.h"
#include "engine/objects/Describe.h"
#include "ui/pages/UI_3DObject.h"

DESCRIBE(ModelFiller, (object3D), (ClosePanel))
DESCRIBE(DailyBonusFiller, (rootDailyTitle), (fillDailyInfo))
DESCRIBE(ShopItemFiller, (), (UpdateShopItemInfo))
DESCRIBE(ShopActiveFiller, (), (UpdateActiveItem))
DESCRIBE(UILevelButton, (text, icon, myLevelID), ())

namespace {
constexpr std::string_view SHOP_MODEL = "cannona";

struct LastLevelButton {
	Ref<UILevelButton> button;
};
} // namespace

void ModelFiller::OnTick(float tick) { object3D->OnTick(tick); }
void ModelFiller::ClosePanel() { object3D->ClosingOwnerPanel(); }

void DailyBonusFiller::initRefs() { ExtensionsRectTransforms::FindButtonData(*rootDailyTitle, labelDailyTitle); }

void DailyBonusFiller::fillDailyInfo() {
	ClosePanel();
	ExtensionsText::Text(*labelDailyTitle, "DAY ", Random::Range(1, 999));
	object3D->SetupNewMesh("credit");
}

void ShopItemFiller::UpdateShopItemInfo() { object3D->SetupNewMesh(SHOP_MODEL); }
void ShopActiveFiller::UpdateActiveItem() { object3D->SetupNewMesh(SHOP_MODEL); }

const Ref<UILevelButton>& UILevelButton::justInstantiated() { return PerApp<LastLevelButton>().button; }

void UILevelButton::OnWake() {
	KeshBehavior::OnWake();
	PerApp<LastLevelButton>().button = this;
}

void UILevelButton::SetupLevelIndex(int index) {
	myLevelID = index;
	Owner().name = "Level_Button_" + std::to_string(index);
	text->Owner().name = "MENU_LABEL_STAGE; " + std::to_string(index + 1);
}

void UILevelButton::OnPointerClick(PointerData&) { Log::Info("click: " + std::to_string(myLevelID), Describe()); }
