#include "ui/pages/GUI_Achievements.h"

#include "core/helpers/ExtensionsText.h"
#include "engine/objects/Describe.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/LocalGamesService.h"
#include "persistence/services/SocialAPI.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(AchievementFiller, (achievementKey, animReached, animLocked, labelPoints), ())
DESCRIBE(GUI_Achievements, (), (OnClickClose))

void AchievementFiller::UpdateAchievement() {
	const Achievements::DefinedAchievement* achievement = Achievements::Find(achievementKey);
	if (!achievement) return;
	const bool isReached = PlayerManager::Default()->HasAchievement(achievement->platformID);
	animReached->SetShown(isReached, FadeMode::PanelChange);
	animLocked->SetShown(!isReached, FadeMode::PanelChange);
	ExtensionsText::Text(*labelPoints, achievement->pointsGet, " points");
}

void GUI_Achievements::OnWake() {
	GUI_Base::OnWake();
	LocalGamesService::SetAchievementsScreen([] { PanelManager::ShowView_Stacked(PanelManager::common_Achievements); });
}

void GUI_Achievements::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	for (AchievementFiller* row : Owner().AllBelow<AchievementFiller>()) row->UpdateAchievement();
}

void GUI_Achievements::OnClickClose() { PanelManager::GoBack_User(); }
