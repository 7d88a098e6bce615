#include "ui/pages/GUI_Calibration.h"

#include "core/runtime/Tick.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "input/SensorCalibration.h"
#include "input/SensorManager.h"
#include "ui/controls/UIFadeAnimator.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUI_Calibration, (rootGearAnimation, deviceMovingWarning, textHelpSentence, debugRootToKillOnRelease),
		 (OnClickedCancel))

void GUI_Calibration::OnWake() {
	GUI_Base::OnWake();
	if (Alive(debugRootToKillOnRelease)) Destroy(*debugRootToKillOnRelease);
	textHelpSentence->SetText("Put the device on a table or any flat surface\n"
							  "(device compass might be uncalibrated, rotate the device around its axes)");
}

void GUI_Calibration::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	ShowGears(false, FadeMode::Force);
	routine_.Stop();
	routine_ = StartRoutine(*this, Calibrate());
}

void GUI_Calibration::HidePanel() {
	GUI_Base::HidePanel();
	ShowGears(false, FadeMode::Force);
	StopCalibrating();
}

void GUI_Calibration::OnUpdateTick(float guiTick) {
	GUI_Base::OnUpdateTick(guiTick);
	if (!IsVisible() || !SensorManager::IsInitialized()) return;
	movingWarning_.Update(*deviceMovingWarning, SensorCalibration::IsDeviceStable(StableMode::ForCalibration), guiTick);
}

void GUI_Calibration::OnClickedCancel() {
	StopCalibrating();
	PanelManager::ShowView_Stacked(PanelManager::common_Config, PanelManager::TransitionType::Reversing);
}

Routine GUI_Calibration::Calibrate() {
	constexpr float SECONDS_TO_PUT_DEVICE_DOWN = 2;
	for (float waited = 0; waited < SECONDS_TO_PUT_DEVICE_DOWN; waited += Tick::fDeltaUnpausedTick())
		co_await NextFrame();
	SensorCalibration::DriftRestart();
	do {
		ShowGears(SensorCalibration::IsCalibrating(), FadeMode::Interaction);
		co_await NextFrame();
	} while (!SensorCalibration::IsCalibrationReady());
	OnClickedCancel(); // the way back is the same, and the result is stored by now
}

void GUI_Calibration::StopCalibrating() {
	routine_.Stop();
	SensorCalibration::DriftStop();
}

void GUI_Calibration::ShowGears(bool shown, FadeMode mode) {
	for (const Ref<UIFadeAnimator>& gear : rootGearAnimation) gear->SetShown(shown, mode);
}
