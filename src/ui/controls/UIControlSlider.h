#pragma once

#include "palette/ColorSet.h"
#include "ui/controls/SliderSteps.h"
#include "ui/controls/UIControlBase.h"

// A row or ring of slots that light up with a value: an input such as a volume, or a meter.
class UIControlSlider : public UIControlBase {
	COMPONENT(UIControlSlider, UIControlBase)
public:
	enum class ColorMode { Individual, All }; // a color per slot, or one for all slots, chosen by the value
	enum class VisibilityMode { FillFromStart, ShowOnlySelectedSlot };
	using FillDirection = SliderSteps::FillDirection;

	float Value01() const { return value01; }
	void SetValue01(float value);
	int ValueInt() const { return Steps().calcIntFromFloat(value01); }
	void SetValueInt(int index) { SetValue01(Steps().calcFloatFromInt(index)); }
	void SetAmount(int amount, int full) { SetValueInt(Steps().calcIntFromAmount(amount, full)); }
	float Snapped(float value) const { return Steps().Snapped(value); } // to what the lit slots can show
	float StepSize() const { return Steps().StepSize(); }
	float HalfSize() const { return StepSize() / 2; }
	int SliderImageCount() const { return int(sliderImages.size()); }

	void ForceSetValues(float value); // sets every slot's power to the value, without a fade
	void ForceReSetSlider();
	void ReConfigureSlotCount(int newCount);
	void ShowAllSlots(int count);         // that many slots, all lit: the background of another bar
	void ShowIndex(int index, int count); // that many slots, set to this step at once
	void ReconfigureFlips();              // mirrors the slots of the left half
	void forceHideAll();

	void OnPanelShow() override;
	void OnPanelHide() override;

	float alignSpacing = 2; // between slots in a row

protected:
	void OnWake() override;
	void OnStart() override;

	std::vector<Ref<UIFadeAnimator>> sliderImages;
	std::vector<ColorSet> sliderColors{ColorSet::Red, ColorSet::Pink, ColorSet::Purple2, ColorSet::Lime,
									   ColorSet::Green};
	ColorMode colorMode = ColorMode::Individual;
	FillDirection fillDirection = FillDirection::Left_To_Right;
	VisibilityMode visibilityMode = VisibilityMode::FillFromStart;
	bool alwaysShowTheFirstSlot = false, alwaysHideTheCenterSlot = false;
	bool alignGraphics = true;
	float radialRadius = 200, radialSlotSize = 30; // in a ring
	int slots = 0;                                 // the slot count to create at start; 0 keeps the authored children
	float emptySlotPower = 0;                      // above 0, unlit slots show dimly while the page is shown

private:
	SliderSteps Steps() const { return {SliderImageCount(), fillDirection}; }
	bool IsLit(int slot, int index) const;
	bool IsHiddenCenter(int slot) const;
	UIFadeAnimator* SlotAnimator(int slot);
	void updateSliderSlots(bool force);
	void setupColors(int index);
	void alignImagesNow();
	void makePulsingPhase();

	float value01 = 0;
	bool isShown_ = false;
};
