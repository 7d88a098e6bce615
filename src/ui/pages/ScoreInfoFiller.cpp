#include "ui/pages/ScoreInfoFiller.h"

#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "ui/pages/InfoRow.h"
#include "ui/pages/SelectedLevel.h"
#include "ui/screens/UIOrderer.h"

DESCRIBE(ScoreInfoFiller,
		 (rootLevelName, rootStageName, rootStageValue, rootLevelScoreName, rootLevelScoreValue, rootEnemiesScoreName,
		  rootEnemiesScoreValue, rootBonusScoreName, rootBonusScoreValue, rootFinalScoreName, rootFinalScoreValue,
		  rootHiScoreName, rootHiScoreValue, rootRewardText, rootRewardValue, rows),
		 ())

void ScoreInfoFiller::SetFinalValues(const ScoreBreakDown& scores) {
	const std::string& levelName = SelectedLevel::Name();
	const LevelSetup& level = LevelSetups::GetLevelStaticData(levelName);
	const LevelData data = SelectedLevel::Record();
	LabelOf(*rootLevelName).SetText(level.titleName);

	const InfoRow stage(*rootStageName, *rootStageValue);
	if (level.levelLengthMode == LevelLengthMode::Infinite) {
		stage.Write("Meters", std::max(scores.meterReached, 0.0));
	} else {
		stage.name.SetText("Stage");
		LevelSetups::ShowInfoPrint(levelName, data.CurSelectedStageNum(), &stage.value);
	}

	const int levelScore = ToInt(scores.sumLevelScore) + scores.levelRewardBaseScore;
	InfoRow(*rootLevelScoreName, *rootLevelScoreValue).WriteIf(levelScore >= 0, "Level score", levelScore);
	InfoRow(*rootEnemiesScoreName, *rootEnemiesScoreValue)
		.WriteIf(scores.sumEnemyScore > 0, "Enemies score", scores.sumEnemyScore);
	const InfoRow bonuses(*rootBonusScoreName, *rootBonusScoreValue);
	if (scores.sumCreditsCollected > 0)
		bonuses.Write("Bonuses", scores.sumBonusScore, "/", scores.sumCreditsCollected);
	else
		bonuses.WriteIf(scores.sumBonusScore > 0, "Bonuses", scores.sumBonusScore);
	InfoRow(*rootFinalScoreName, *rootFinalScoreValue).Write("Total", scores.CalcFinalTotalScore());
	InfoRow(*rootHiScoreName, *rootHiScoreValue).Write("Hi-Score", data.HiScore());

	const int reward = scores.CalcFinalReward();
	const int multiplier = scores.CalcMultiplier();
	const std::string rewardName = multiplier < 2 ? "Reward Credits" : STR::Fast("Reward Credits (x", multiplier, ")");
	InfoRow(*rootRewardText, *rootRewardValue).WriteIf(reward > 0, rewardName, reward);
	if (Alive(rows)) rows->ShowNowForceRealign();
}
