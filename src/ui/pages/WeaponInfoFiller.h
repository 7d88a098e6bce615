#pragma once

#include "game/weapons/PlayerWeapon.h"
#include "ui/screens/PageLayoutBase.h"

#include <span>
#include <utility>

class PageLayout_Weapons;
class RawImage;
class UIControlSlider;
class UITextMeshExtruder;

// One hand of the weapon page: a weapon with its stats, and the buttons that browse its type and buy it.
class WeaponInfoFiller : public FillerBase {
	COMPONENT(WeaponInfoFiller, FillerBase)
public:
	// Kept in the selected level's record. Never the null weapon: an empty hand reads as the first primary weapon.
	PlayerWeapon& CurrentWeaponSelected() const;
	void SetCurrentWeaponSelected(const PlayerWeapon& weapon);

	// A locked weapon is only looked at, and the one selected before stays in the hand. A bought one is selected.
	void Show(PlayerWeapon& weapon);
	PlayerWeapon& ShownWeapon() const { return lookedAt_ ? *lookedAt_ : CurrentWeaponSelected(); }
	void SwapLookWith(WeaponInfoFiller& other) { std::swap(lookedAt_, other.lookedAt_); }

	void UpdateWeaponInfo();
	void ClosePanel(); // hides the bars and ends the look

	void OnClickLeft() { Browse(-1); }
	void OnClickRight() { Browse(+1); }
	void OnClickUpgrade();

protected:
	void initRefs() override;

private:
	bool IsLeftHand() const;
	std::span<PlayerWeapon* const> CurrentWeaponList() const; // all of the current weapon's type
	int GetWeaponIndex() const;                               // in that list
	void Browse(int step);
	void setupSliders(int level);

	PlayerWeapon* lookedAt_ = nullptr; // locked; null while the selected weapon is shown

	// Bound by the page file.
	int fakeWeaponMaxCount = 16; // slots of the level bar; higher levels wrap around
	Ref<RectTransform> rootTypeName, rootWeaponName, rootUpgradeButton;
	Ref<RectTransform> rootLevelName, rootLevelValue, rootDamageName, rootDamageValue, rootSpeedName, rootSpeedValue;
	Ref<RectTransform> rootDesc;
	Ref<RectTransform> rootSliderPowerLevelBG, rootSliderPowerLevelFG, rootSliderSelectedBG, rootSliderSelectedFG;
	Ref<RawImage> rawWeaponImage;
	Ref<UIAnimatorBase> animLockIcon;
	Ref<Text> labelArmed; // names the weapon in the hand while a locked one is shown

	// Found below those roots, or above.
	Ref<Text> labelTypeName, labelWeaponName, labelUpgradeButton;
	Ref<UITextMeshExtruder> textExtruderUpgrade;
	PlayerWeapon::DescLines descriptionInfoArray;
	Ref<UIControlSlider> sliderPowerLevelBG, sliderPowerLevelFG, sliderSelectedBG, sliderSelectedFG;
	Ref<PageLayout_Weapons> myWeaponsPage;
};
