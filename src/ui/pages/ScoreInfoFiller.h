#pragma once

#include "ui/screens/PageLayoutBase.h"

class UIOrderer;
struct ScoreBreakDown;

// The score page's table: level and stage, what the score is made of, the total, the hi-score and the reward.
class ScoreInfoFiller : public FillerBase {
	COMPONENT(ScoreInfoFiller, FillerBase)
public:
	void SetFinalValues(const ScoreBreakDown& scores); // of the last played level

private:
	// Each holds one label.
	Ref<RectTransform> rootLevelName;
	Ref<RectTransform> rootStageName, rootStageValue;
	Ref<RectTransform> rootLevelScoreName, rootLevelScoreValue;
	Ref<RectTransform> rootEnemiesScoreName, rootEnemiesScoreValue;
	Ref<RectTransform> rootBonusScoreName, rootBonusScoreValue;
	Ref<RectTransform> rootFinalScoreName, rootFinalScoreValue;
	Ref<RectTransform> rootHiScoreName, rootHiScoreValue;
	Ref<RectTransform> rootRewardText, rootRewardValue;

	Ref<UIOrderer> rows; // closes the gaps that empty rows leave
};
