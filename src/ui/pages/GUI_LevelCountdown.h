#pragma once

#include "engine/frame/Schedule.h"
#include "math/QuaternionD.h"
#include "ui/pages/MovingWarning.h"
#include "ui/screens/GUI_Base.h"

class CountdownADFiller;
class Text;

// The page before every run: it names the level, gives a tip, and counts down while the device is held still and the
// steering is centered. It also holds the bonuses won for this run.
class GUI_LevelCountdown : public GUI_Base {
	COMPONENT(GUI_LevelCountdown, GUI_Base)
public:
	static const Ref<GUI_LevelCountdown>& instance(); // null until the page's scene is loaded

	// --- Bonuses that last for one run
	static bool HasWeaponPowerBonus();
	static void SetHasWeaponPowerBonus(bool has);
	static int HasShieldPowerBonusCount(); // extra shield slots, from a video or from items in the tunnel
	static void SetHasShieldPowerBonusCount(int count);
	static bool HasAnyBonus() { return HasWeaponPowerBonus() || HasShieldPowerBonusCount() > 0; }
	static void hackClearAllBonuses();
	static void ResetForNewGame(); // the bonuses and the reward multiplier

	// --- The count
	static float CALIB_WAIT_TIME(); // where it starts
	void restartStabilityTimer();
	bool IsFinished() const { return countdownTimer <= 0.9999f; }
	float CountdownSpeed() const { return 1 / OneNumberVisibleSeconds; }

	void OnClickCancelCalibrationExit();
	void OnClickVideoBonus_DoubleRewards();
	void OnClickVideoBonus_RandomItemBonus();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void initRefs() override;

private:
	void WriteCount();

	// Bound by the page file.
	float OneNumberVisibleSeconds = 1.2f;
	Ref<RectTransform> titleCalibrationCounter, rootLevelName, rootStageName, tutorialTip;
	Ref<CountdownADFiller> fillerADs;
	Ref<UIFadeAnimator> deviceMovingWarning;
	Ref<SceneObject> rootTunnelEffectRotator; // follows the device's attitude

	// Found below those roots.
	Ref<Text> labelCalibrationCounter, labelLevelName, labelStageName, labelTip;
	Ref<UIAnimatorBase> tutorialLabelTip;

	float countdownTimer = 0;
	Handle countFlight_;
	MovingWarning movingWarning_;
	QuaternionD calibRot; // the smoothed attitude
};
