#pragma once

#include "engine/frame/Schedule.h"
#include "ui/pages/MovingWarning.h"
#include "ui/screens/GUI_Base.h"

#include <vector>

class Text;

// Measures the gyroscope's drift while the device lies still, then returns to the configuration page.
class GUI_Calibration : public GUI_Base {
	COMPONENT(GUI_Calibration, GUI_Base)
public:
	void OnClickedCancel();

	void RestoreVisibility() override;
	void HidePanel() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void OnWake() override;

private:
	Routine Calibrate();
	void StopCalibrating();
	void ShowGears(bool shown, FadeMode mode);

	std::vector<Ref<UIFadeAnimator>> rootGearAnimation; // shown while it measures
	Ref<UIFadeAnimator> deviceMovingWarning;
	Ref<Text> textHelpSentence;
	Ref<RectTransform> debugRootToKillOnRelease;

	Handle routine_;
	MovingWarning movingWarning_;
};
