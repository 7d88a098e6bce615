#include "ui/pages/GUI_Underlay.h"

#include "audio/AudioManager.h"
#include "core/helpers/ExtensionsText.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "game/player/Player.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "ui/controls/UIAnimatorBase.h"
#include "ui/pages/GUI_Overlay.h"
#include "ui/screens/PageInstance.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUI_Underlay,
		 (buttonCurrentCredits, labelCurrentCredits, arrowLeft, arrowRight, WaitSecondsBeforeArrowAppear,
		  debugKillRootForBetaTest),
		 (OnClickInsertCoins))

namespace {
constexpr std::string_view localizedCreditsWord = "Credit  ";
constexpr std::string_view localizedCreditsWordM = "Credits  ";
constexpr std::string_view localizedInsertCoinsWord = "INSERT COINS";
constexpr int ALWAYS_PAYS_UP_TO = 4; // credits; so the wrist rest can never lock a player out
} // namespace

const Ref<GUI_Underlay>& GUI_Underlay::instance() { return PageInstance<GUI_Underlay>(); }

void GUI_Underlay::OnWake() {
	GUI_Base::OnWake();
	if (Alive(debugKillRootForBetaTest)) Destroy(*debugKillRootForBetaTest);
}

void GUI_Underlay::OnEnabled() {
	GUI_Base::OnEnabled();
	PlayerDataPersistent::onCreditsAmountChanged().Add<&GUI_Underlay::updateCreditsText>(this);
	if (GameRuntimeSetup::IsGameInitialized()) HidePanel();
}

void GUI_Underlay::OnDisabled() {
	PlayerDataPersistent::onCreditsAmountChanged().Remove<&GUI_Underlay::updateCreditsText>(this);
	GUI_Base::OnDisabled();
}

void GUI_Underlay::OnLateUpdate() { OnUpdateTick(Tick::fDeltaUnpausedTick()); }

void GUI_Underlay::OnUpdateTick(float guiTick) {
	GUI_Base::OnUpdateTick(guiTick);
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	if (PanelManager::IsShowCreditsPanel()) {
		if (!IsVisible()) RestoreVisibility();
		StepArrows(guiTick);
	} else if (IsVisible()) {
		HidePanel();
	}
}

void GUI_Underlay::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	tutorialTimer = WaitSecondsBeforeArrowAppear;
	RemoveArrowsIfNotNeeded();
	updateCreditsText();
}

bool GUI_Underlay::HasArrows() const { return Alive(arrowLeft) && Alive(arrowRight); }

void GUI_Underlay::RemoveArrowsIfNotNeeded() {
	PlayerBase* player = PlayerManager::Default();
	if (!HasArrows() || !player) return;
	if (player->Games().Pellucor().GamesStartedCount() == 0 && player->Credits() == 0) return;
	Destroy(arrowLeft->Owner());
	Destroy(arrowRight->Owner());
	arrowLeft = arrowRight = nullptr;
}

void GUI_Underlay::StepArrows(float guiTick) {
	if (!HasArrows()) return;
	const PlayerBase* player = PlayerManager::Default();
	if (!player || player->Credits() > 0) return;
	tutorialTimer -= guiTick;
	if (tutorialTimer > 0) return;
	arrowLeft->OnPanelShow(FadeMode::Interaction);
	arrowRight->OnPanelShow(FadeMode::Interaction);
}

void GUI_Underlay::forceUpdateCredits() { instance()->updateCreditsText(); }

void GUI_Underlay::updateCreditsText() {
	const PlayerBase* player = PlayerManager::Default();
	if (!player) return;
	const int credits = player->Credits();
	if (credits == 0) {
		labelCurrentCredits->SetText(localizedInsertCoinsWord);
		return;
	}
	ExtensionsText::Text(*labelCurrentCredits, credits == 1 ? localizedCreditsWord : localizedCreditsWordM, credits);
	if (!HasArrows()) return;
	arrowLeft->OnPanelHide(FadeMode::Interaction);
	arrowRight->OnPanelHide(FadeMode::Interaction);
}

bool GUI_Underlay::IsNextCoinFree() {
	const PlayerBase& player = *PlayerManager::Default();
	return player.UntilWristRest() > 0 || player.Credits() <= ALWAYS_PAYS_UP_TO;
}

void GUI_Underlay::OnClickInsertCoins() {
	if (Player::IsPlayerAliveAndActive()) return;
	AudioManager::PlaySound(AudioTypes::insertCoin);
	if (!IsNextCoinFree()) {
		GUI_Overlay::instance()->ShowWristRestPopup();
		return;
	}
	PlayerBase& player = *PlayerManager::Default();
	player.SetUntilWristRest(player.UntilWristRest() - 1);
	player.AddCredits(1); // refreshes the text
	player.SetTotalCoinsWristed(player.TotalCoinsWristed() + 1);
}
