#pragma once

#include "ui/screens/GUI_Base.h"
#include "ui/screens/PageLayoutBase.h"

#include <string>

class Text;

// One row of the achievements page: a tick or a lock, and the achievement's points.
class AchievementFiller : public FillerBase {
	COMPONENT(AchievementFiller, FillerBase)
public:
	void UpdateAchievement();

private:
	std::string achievementKey;
	Ref<UIAnimatorBase> animReached, animLocked;
	Ref<Text> labelPoints;
};

// The achievements screen of the local games service: what the player's own record holds.
class GUI_Achievements : public GUI_Base {
	COMPONENT(GUI_Achievements, GUI_Base)
public:
	void OnClickClose();
	void RestoreVisibility() override;

protected:
	void OnWake() override;
};
