#pragma once

#include "palette/ColorSet.h"
#include "ui/hud/ScoreLog.h"
#include "ui/screens/GUI_Base.h"

#include <array>
#include <string_view>
#include <vector>

class PlayerWeapon;
class Text;
class UIAnimatorBase;
class UIControlSlider;
class UIShapeSolid;
class UITextMeshExtruder;

// The page shown while a level is played: score and score log, shield, weapon power, distance meter, an info line and
// hints for new players. The game pushes its values in; they are stored even while the page is hidden. The page also
// owns the shield count of the current run.
class GUI_GameHUD : public GUI_Base {
	COMPONENT(GUI_GameHUD, GUI_Base)
public:
	static const Ref<GUI_GameHUD>& instance(); // null until the page's scene is loaded

	// --- Messages. These do nothing without a page.
	static void AddLog(std::string_view text);
	static void AddLog(std::string_view text, int number); // a number of 0 is left out
	static Text* ShowInfoGetLabel();                       // write the text here, then call ShowInfo
	static void ShowInfo();
	static void ShowDanger(std::string_view text);
	static void Warmup(); // allocates the log's buffers

	// --- Shield
	int CurShield() const { return _shield; }
	void SetCurShield(int shield);
	static int CalcMaxShield(); // the saved maximum plus this run's bonuses
	void HackShieldCapacityChanged();

	// --- Score
	int VisualScore() const { return _visualScore; }
	void SetVisualScore(int score);
	void forceRefreshScoreValue();
	void ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet();

	// --- Distance. An infinite meter counts the meters flown, a finite one the meters left.
	void SetTunnelMeteringMode(double start, double end, bool infiniteMode);
	double TunnelMeterGizmo() const { return _tunnelMeter; } // -1 until the run's first position arrives
	void SetTunnelMeterGizmo(double meters);

	// --- Weapons
	void UpdatePowerGraphics(const PlayerWeapon& weapon, float lerp01);  // recharging weapons: 0 is full, 1 is empty
	void UpdatePowerGraphics(const PlayerWeapon& weapon, int shotsLeft); // weapons with a magazine
	void tutorialStuffUpdate();                                          // re-evaluates both weapon hints

	void OnClickExitGame();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void initRefs() override;
	void OnStart() override;

private:
	static constexpr int HAND_COUNT = 2;

	void RedrawLog();
	void ShowInfoLine(ColorSet color);
	void TickInfoLine(float gameTick);
	void setupSliderKnobCountAndResize(int maxShield);
	void setupShieldSlidersToMaximum();
	void setupWeaponPowerSliders();
	UIControlSlider* PowerSliderOf(const PlayerWeapon& weapon);
	void DrawMeter(double position, double length);
	void UpdateWeaponHint(int hand, UIAnimatorBase& hint, Text& text);
	void tutorialExplanationInit();
	void TickExplanation(float gameTick);

	// Bound by the page file.
	Ref<RectTransform> rootScore, rootScoreLogger, rootScoreNew, rootInfoText, rootMeterValue;
	Ref<UIShapeSolid> meterShapeEffect, meterRedLocatorEffect;
	Ref<UIAnimatorBase> meterShapeAnimator;
	Ref<RectTransform> rootSliderShield, rootShieldCenter;
	Ref<UIControlSlider> sliderShieldFG, sliderShieldBG;
	std::vector<Ref<RectTransform>> rootSliderLeftRightPower;
	Ref<RectTransform> rootTutorialShootLeftSide, rootTutorialShootRightSide, rootHugeTipArea;
	float infoStayVisibleSeconds = 0.5f;

	// Found below those roots.
	Ref<Text> labelScore, labelScoreLogger, labelScoreNew, labelInfo, labelMeterValue;
	Ref<Text> textTutorialLeft, textTutorialRight, textHugeTip;
	Ref<UIAnimatorBase> animInfoText, labelMeterValueAnimator, shieldCenter;
	Ref<UIAnimatorBase> animTutorialLeft, animTutorialRight, animHugeTipArea;
	Ref<UITextMeshExtruder> textExtruderInfo;
	std::array<Ref<UIControlSlider>, HAND_COUNT> sliderLeftRightPower; // by hand

	int _shield = 0;
	int _visualScore = 0;
	bool ImInfiniteMode = false;
	double _tunnelMeterStart = 0, _tunnelMeterFinal = 1000, _tunnelMeter = -1;
	int shownMeters_ = -1;      // what the label says
	float timerInfoVisible = 0; // seconds left
	bool shownThisFrame = false;
	float explanationTimer = 0; // seconds left
	ScoreLog scoreLog;
};
