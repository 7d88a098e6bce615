// Info blocks with a 3D model, and a numbered level button. No page of the game holds one.
#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/PointerEvents.h"
#include "ui/screens/PageLayoutBase.h"

class RawImage;
class Text;
class UI_3DObject;

// What the blocks below share: a model that they tick and close.
class ModelFiller : public FillerBase {
	COMPONENT(ModelFiller, FillerBase)
public:
	void OnTick(float tick) override;
	void ClosePanel();

protected:
	Ref<UI_3DObject> object3D;
};

// A credit coin under a random day number.
class DailyBonusFiller : public ModelFiller {
	COMPONENT(DailyBonusFiller, ModelFiller)
public:
	void fillDailyInfo();

protected:
	void initRefs() override;

private:
	Ref<RectTransform> rootDailyTitle;
	Ref<Text> labelDailyTitle;
};

// A shop's offer and its current choice. Both show a cannon; their labels keep the authored texts.
class ShopItemFiller : public ModelFiller {
	COMPONENT(ShopItemFiller, ModelFiller)
public:
	void UpdateShopItemInfo();
};

class ShopActiveFiller : public ModelFiller {
	COMPONENT(ShopActiveFiller, ModelFiller)
public:
	void UpdateActiveItem();
};

// One of a row of level buttons; a click is only logged.
class UILevelButton : public KeshBehavior, public PointerClickHandler {
	COMPONENT(UILevelButton, KeshBehavior)
public:
	static const Ref<UILevelButton>& justInstantiated(); // the one that woke last

	void SetupLevelIndex(int index); // names the button and its label
	void OnPointerClick(PointerData&) override;

protected:
	void OnWake() override;

private:
	Ref<Text> text;
	Ref<RawImage> icon;
	int myLevelID = 0;
};
