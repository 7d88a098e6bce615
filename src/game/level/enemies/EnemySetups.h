// The catalog of everything that can be placed in the tunnel, by reference name.
#pragma once

#include "game/level/enemies/EnemySetup.h"

#include <span>
#include <string_view>

struct VisualSettings;

namespace EnemySetups {

inline constexpr std::string_view ItemName_Credit = "credit";
inline constexpr std::string_view ItemName_Shield = "shield";
inline constexpr std::string_view ItemName_ShieldMaxUp = "shieldincrease";
inline constexpr std::string_view ItemName_Recharge = "recharge";
inline constexpr std::string_view ItemName_SlowDown = "slowdown";
inline constexpr std::string_view ItemName_SpeedUp = "speedup";
inline constexpr std::string_view ItemName_Practice = "practice";

// Null for an unknown name. Records never change and live as long as the program.
const EnemySetup* GetEnemy(std::string_view refName);
inline bool IsEnemy(std::string_view refName) { return GetEnemy(refName) != nullptr; }

std::span<const EnemySetup> All();
std::vector<std::string_view> RefNames();

// Fills in the record's own colors wherever `visSettings` doesn't override them.
void GetDefaultColors(std::string_view refName, VisualSettings& visSettings);

} // namespace EnemySetups
