// The weapon table: one instance of each kind, found by its reference name.
#pragma once

#include "game/weapons/PlayerWeapon.h"

#include <memory>
#include <span>

namespace PlayerWeaponSetups {
constexpr const char* DefaultShootText = "TOUCH HERE\nTO\nSHOOT";

PlayerWeapon& GetSetup(std::string_view refName); // the null weapon for an unknown name

// All rows in table order, starting with the null weapon.
std::span<const std::unique_ptr<PlayerWeapon>> hackGetRawWeapons();
std::span<const std::string> RefNamesAllWeapons();
int WeaponCount();
int WeaponIndex4Name(std::string_view name); // 0 for an unknown name

// The weapons of one type in table order. NotSet gives the primary weapons.
std::span<PlayerWeapon* const> GetWeaponList4Type(PlayerWeapon::WeaponType type);

// Steps through the table, wrapping around, to the next weapon that can be paired with one of `invalidType`.
std::string_view GetNextByNameAndType(std::string_view fromName, PlayerWeapon::WeaponType invalidType, int steps);
} // namespace PlayerWeaponSetups
