#include "game/level/enemies/EnemySetup.h"

#include <cmath>

int EnemySetup::onCalcSimpleReward(const EnemySetup& setup, int difficulty) {
	const float base = float(setup.baseScore);
	return ToInt(std::floor(base + float(difficulty) * base * setup.scoreDifficultyPercentage));
}

bool EnemySetup::IsCollisionIgnorable() const {
	if (scoreMode == ScoreMode::Collectible || scoreMode == ScoreMode::IgnoreAlways) return false;
	return HasFlag(sightMode, SightMode::BlocksSight) || HasFlag(targetingMode, TargetingMode::Target) ||
		   HasFlag(getDamageMode, DamageMode::ShockDamage);
}
