// Compound enemies by group name. The game builds its towers with the placement helpers instead.
#pragma once

#include <array>
#include <string_view>
#include <vector>

class LevelObject;
class Logic_Base;
struct EnemySetup;

namespace EnemyStructureSetups {

struct EnemyStructure {
	std::string_view name;
	std::string_view baseEnemy, connectedEnemy; // catalog names
	int groupBonus = 0;
	std::string_view aiGroupName;
};

std::vector<std::string_view> RefNames();

// The records of the base and of the enemy on it. Both functions throw for an unknown group.
std::array<const EnemySetup*, 2> getEnemyStructure(std::string_view groupName);
// Creates the base at the far end of the tunnel, with the connected enemy on top, and returns the base.
LevelObject& CreateStructure(std::string_view groupName, Logic_Base& owner);

} // namespace EnemyStructureSetups
