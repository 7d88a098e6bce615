#include "ui/pages/GUI_LevelSelection.h"

#include "audio/AudioManager.h"
#include "core/helpers/ExtensionsRectTransforms.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "game/flow/LevelSetups.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/pages/GUI_WeaponSelection.h"
#include "ui/pages/LevelInfoFiller.h"
#include "ui/pages/SelectedLevel.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(PageLayout_Tunnels, (infoFiller, rootLevelName), ())
DESCRIBE(GUI_LevelSelection,
		 (rootSliderLevelIndicatorBackground, rootSliderLevelIndicatorShow, rootNextButton, tunnelFiller),
		 (OnClickPrevLevel, OnClickNextLevel, OnClickLevelDown, OnClickLevelUp, OnClickBack, OnClickContinue))

using ExtensionsRectTransforms::FindButtonData;

void PageLayout_Tunnels::OnWake() {
	FindButtonData(*rootLevelName, textLevelName);
	PageLayoutBase::OnWake();
}

void PageLayout_Tunnels::ResetAllStagesToLatest() {
	Player_Pellucor& progress = GameManager::Progress();
	for (const std::string& name : LevelSetups::RefNames()) {
		LevelData record = progress.PersistentLevelData(name);
		if (record.CurSelectedStageNum() > record.MaxStageCleared()) continue;
		record.SetCurSelectedStageNum(LevelSetups::MaxStageLimit(name));
		progress.PersistentLevelData(name, record);
	}
}

void PageLayout_Tunnels::UpdatePageInfo() {
	textLevelName->SetText(LevelSetups::GetLevelStaticData(SelectedLevel::Name()).titleName);
	infoFiller->UpdateLevelInfo();
}

void PageLayout_Tunnels::WillShow() {
	PageLayoutBase::WillShow();
	infoFiller->UpdateLevelInfo();
}

void GUI_LevelSelection::initRefs() {
	FindButtonData(*rootSliderLevelIndicatorBackground, sliderLevelIndicatorBackground);
	FindButtonData(*rootSliderLevelIndicatorShow, sliderLevelIndicatorShow);
	FindButtonData(*rootNextButton, animNextButton);
}

void GUI_LevelSelection::OpenPanelWithLatestSettings() {
	PageLayout_Tunnels::ResetAllStagesToLatest();
	PanelManager::ShowView_Stacked(PanelManager::common_LevelSelection);
}

void GUI_LevelSelection::RestoreVisibility() {
	AudioManager::Pel_ChangeMusic_Mainmenu();
	updateCurrentLevelInfo();
	GUI_Base::RestoreVisibility();
}

// The main flip page ticks the tunnels page too, so the page file gives its slides twice the usual time.
void GUI_LevelSelection::OnUpdateTick(float guiTick) {
	GUI_Base::OnUpdateTick(guiTick);
	tunnelFiller->OnPageTick(guiTick);
}

void GUI_LevelSelection::updateCurrentLevelInfo() {
	// The setter replaces a name that is not in the level table.
	GameManager::Progress().SetLastPlayedLevelRefName(std::string(SelectedLevel::Name()));
	const std::string& name = SelectedLevel::Name();

	// From the newest cleared stage, the selection moves on to the next one.
	const LevelData record = SelectedLevel::Record();
	if (record.MaxStageCleared() >= 0 && record.CurSelectedStageNum() >= record.MaxStageCleared())
		SelectedLevel::SelectStage(record.MaxStageCleared() + 1);
	LevelInfoFiller::fixStageLimit(name);

	animNextButton->SetShown(LevelSetups::GetLevelStaticData(name).isPlayable(), FadeMode::Interaction);
	sliderLevelIndicatorBackground->ShowAllSlots(LevelSetups::LevelCount());
	sliderLevelIndicatorShow->ShowIndex(LevelSetups::LevelIndex4Name(name), LevelSetups::LevelCount());
	tunnelFiller->UpdatePageInfo();
}

void GUI_LevelSelection::StepLevel(int step) {
	GameManager::Progress().SetLastPlayedLevelRefName(LevelSetups::GetNextName(SelectedLevel::Name(), step));
	updateCurrentLevelInfo();
}

void GUI_LevelSelection::StepStage(int step) {
	const int stage = SelectedLevel::Record().CurSelectedStageNum() + step;
	if (stage < 0 || stage > LevelSetups::MaxStageLimit(SelectedLevel::Name())) return;
	SelectedLevel::SelectStage(stage);
	tunnelFiller->UpdatePageInfo();
}

void GUI_LevelSelection::OnClickBack() {
	PanelManager::ShowView_Stacked(PanelManager::common_MainMenu, PanelManager::TransitionType::Reversing);
}

void GUI_LevelSelection::OnClickContinue() {
	if (SelectedLevel::Name() == LevelSetups::TutorialLevelName)
		GUI_WeaponSelection::tryStartGame();
	else if (SelectedLevel::Name() == LevelSetups::ZenModeLevelName)
		GameManager::StartZenmode();
	else
		PanelManager::ShowView_Stacked(PanelManager::common_WeaponSelection);
}
