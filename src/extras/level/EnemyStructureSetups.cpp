#include "extras/level/EnemyStructureSetups.h"

#include "game/level/enemies/EnemySetups.h"
#include "game/level/objects/LevelObject.h"
#include "shapes/MeshSettings.h"
#include "visuals/catalog/VisualSettings.h"

#include <algorithm>
#include <stdexcept>

namespace EnemyStructureSetups {
namespace {

constexpr EnemyStructure STRUCTURES[] = {{"turret_group", "stand", "turret", 100}};

const EnemyStructure& Find(std::string_view groupName) {
	const auto found = std::ranges::find(STRUCTURES, groupName, &EnemyStructure::name);
	if (found == std::end(STRUCTURES)) throw std::out_of_range("no enemy structure: " + std::string(groupName));
	return *found;
}

} // namespace

std::vector<std::string_view> RefNames() {
	std::vector<std::string_view> names;
	for (const EnemyStructure& structure : STRUCTURES) names.push_back(structure.name);
	return names;
}

std::array<const EnemySetup*, 2> getEnemyStructure(std::string_view groupName) {
	const EnemyStructure& structure = Find(groupName);
	return {EnemySetups::GetEnemy(structure.baseEnemy), EnemySetups::GetEnemy(structure.connectedEnemy)};
}

LevelObject& CreateStructure(std::string_view groupName, Logic_Base& owner) {
	const EnemyStructure& structure = Find(groupName);
	const VisualSettings look = VisualSettings::red();
	LevelObject& base = *LevelObjectBase::CreateRootItem(structure.baseEnemy, owner, {}, look);
	LevelObjectBase::CreateAttachedItem(structure.connectedEnemy, owner, {}, look, base, Direction::ToUp, {});
	return base;
}

} // namespace EnemyStructureSetups
