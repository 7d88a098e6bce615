#pragma once

#include "ui/screens/PageLayoutBase.h"

class Text;

// The countdown page's two video offers: double rewards, and a random bonus for the run. The block is parked off
// screen while there is nothing to offer.
class CountdownADFiller : public FillerBase {
	COMPONENT(CountdownADFiller, FillerBase)
public:
	enum class PowerAdMode { None, WeaponPower, ShieldPower };

	void RandomizeOfferNow();
	void GrantOfferedItem(); // its video was watched
	void checkForBonusVideo(bool canBeVisible);
	void OnTick(float tick) override;

protected:
	void initRefs() override;
	void OnWake() override;

private:
	Ref<RectTransform> rootVideoAD_DoubleReward, rootVideoAD_WeaponPower;
	Ref<UIAnimatorBase> buttonAD_DoubleReward, buttonAD_ItemBonus;
	Ref<Text> labelItemBonus_;
	Vec2 visiblePos;
	PowerAdMode Current_RewardItemOffered = PowerAdMode::None;
};
