#include "game/flow/LevelIconStore.h"

#include "engine/objects/Describe.h"
#include "game/flow/LevelSetups.h"
#include "game/weapons/PlayerWeaponSetups.h"

DESCRIBE(LevelIconStore, (levelIcons, weaponsIcons), ())

namespace {
Ref<Texture> FindIcon(const std::vector<Ref<Texture>>& icons, std::string_view refName) {
	for (const Ref<Texture>& icon : icons)
		if (Alive(icon) && refName.find(icon->name) != std::string_view::npos) return icon;
	return nullptr;
}
} // namespace

void LevelIconStore::OnWake() {
	for (const std::string& name : LevelSetups::RefNames())
		LevelSetups::GetLevelStaticData(name).lvlIcon = FindIcon(levelIcons, name);
	for (const auto& weapon : PlayerWeaponSetups::hackGetRawWeapons())
		if (!weapon->IsNULLWeapon()) weapon->wpnIcon = FindIcon(weaponsIcons, weapon->weaponRefName);
	Destroy(*this);
}
