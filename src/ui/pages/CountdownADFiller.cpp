#include "ui/pages/CountdownADFiller.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/helpers/RandomPicks.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "persistence/services/ADsManager.h"
#include "ui/pages/GUI_LevelCountdown.h"
#include "ui/pages/SelectedLevel.h"

DESCRIBE(CountdownADFiller, (rootVideoAD_DoubleReward, rootVideoAD_WeaponPower), ())

void CountdownADFiller::initRefs() {
	ExtensionsRectTransforms::FindButtonData(*rootVideoAD_DoubleReward, buttonAD_DoubleReward);
	ExtensionsRectTransforms::FindButtonData(*rootVideoAD_WeaponPower, buttonAD_ItemBonus, labelItemBonus_);
}

void CountdownADFiller::OnWake() {
	FillerBase::OnWake();
	visiblePos = rtform->AnchoredPosition();
}

void CountdownADFiller::RandomizeOfferNow() {
	std::vector<PowerAdMode> possibleModes;
	std::vector<int> modeWeights;
	const auto consider = [&](PowerAdMode mode, int weight, bool isHeld) {
		if (isHeld) return;
		possibleModes.push_back(mode);
		modeWeights.push_back(weight);
	};
	consider(PowerAdMode::ShieldPower, 20, GUI_LevelCountdown::HasShieldPowerBonusCount() > 0);
	consider(PowerAdMode::WeaponPower, 80, GUI_LevelCountdown::HasWeaponPowerBonus());
	Current_RewardItemOffered = possibleModes.empty()
									? PowerAdMode::None
									: RandomItemWeighted(possibleModes, RandomGenerator::Random_1, modeWeights, 100);
	labelItemBonus_->SetText(Current_RewardItemOffered == PowerAdMode::ShieldPower ? "extra\nshield\npower"
																				   : "extra\nweapon\nboost");
}

void CountdownADFiller::GrantOfferedItem() {
	const PowerAdMode offered = std::exchange(Current_RewardItemOffered, PowerAdMode::None);
	if (offered == PowerAdMode::WeaponPower) GUI_LevelCountdown::SetHasWeaponPowerBonus(true);
	if (offered == PowerAdMode::ShieldPower)
		GUI_LevelCountdown::SetHasShieldPowerBonusCount(GUI_LevelCountdown::HasShieldPowerBonusCount() + 1);
}

void CountdownADFiller::checkForBonusVideo(bool canBeVisible) {
	const ScoreBreakDown& scores = GameManager::SummedScores();
	const std::string& level = SelectedLevel::Name();
	const bool canShowVideo = canBeVisible && ADsManager::IsVideoReady() && level != LevelSetups::TutorialLevelName;
	const bool offersDouble = canShowVideo && !scores.isPreLevelRewardMultiplierActive;
	const bool offersItem =
		canShowVideo && !GUI_LevelCountdown::HasAnyBonus() && Player::HasWeapons() && !scores.isTutorialLevel;

	rtform->SetAnchoredPosition(offersDouble || offersItem ? visiblePos : visiblePos + Vec2{2000, 0});
	buttonAD_DoubleReward->SetShown(offersDouble, FadeMode::Force);
	buttonAD_ItemBonus->SetShown(offersItem && Current_RewardItemOffered != PowerAdMode::None, FadeMode::Force);
}

void CountdownADFiller::OnTick(float) {
	if (myPage->IsVisible()) checkForBonusVideo(true);
}
