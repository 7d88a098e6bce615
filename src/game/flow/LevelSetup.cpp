#include "game/flow/LevelSetup.h"

#include "core/containers/Strings.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/tunnel/WorldCreator.h"
#include "math/ZELMathf.h"
#include "math/random/ZELRandoms.h"

LevelDifficultyValues LevelDifficultyValues::empty() {
	LevelDifficultyValues values;
	values.tunnelBitLength = WorldCreator::DefaultBitLength();
	values.levelLengthInBits = ToInt(std::nearbyint(500 / values.tunnelBitLength));
	values.levelLengthInMeters = float(values.levelLengthInBits) * values.tunnelBitLength;
	return values;
}

LevelDifficultyValues LevelDifficultyValues::RandomSeeds() {
	LevelDifficultyValues values = empty();
	for (int* seed : {&values.seedWalls, &values.seedEnemy, &values.seedItems, &values.seedTurns, &values.seedVisuals})
		*seed = ZELRandoms::RandomRange(12, 99998);
	return values;
}

LevelDifficultyValues LevelDifficultyValues::RandomPresetSeeds() {
	LevelDifficultyValues values = empty();
	values.seedWalls = 1825;
	values.seedEnemy = 18525;
	values.seedItems = 11325;
	values.seedTurns = 18625;
	values.seedVisuals = 11225;
	return values;
}

// After a straight lead-in, every fourth rhythm group turns.
TunnelEvents LevelDifficultyValues::currentTunnelEvent(int bitIndexFrom1, int* indexInGroup) const {
	const int index = bitIndexFrom1 - 1 - rhythmBase * (rhythmBase - 1);
	const bool turns = rhythmBase > 0 && index >= 0 && index / rhythmBase % 4 == 0;
	if (indexInGroup) *indexInGroup = turns ? index % rhythmBase : 0;
	if (!turns) return TunnelEvents::Normal;
	if (levelStageNum < 4) return TunnelEvents::LeftRight;
	if (levelStageNum < 8) return TunnelEvents::TopDown;
	return levelStageNum < 10 ? TunnelEvents::Roll : TunnelEvents::Curve;
}

TunnelEvents LevelDifficultyValues::calcEventChange(int bitIndexFrom1) {
	const TunnelEvents event = currentTunnelEvent(bitIndexFrom1);
	return std::exchange(lastEvent, event) == event ? TunnelEvents::None : event;
}

TunnelEvents LevelDifficultyValues::IsEventChange(int bitIndexFrom1) {
	const TunnelEvents change = calcEventChange(bitIndexFrom1);
	return levelStageNum < rhythmBase - 1 ? TunnelEvents::Normal : change;
}

std::string LevelSetup::onCreateStageNameSimple(int stage) {
	return STR::Fast("Stage - ", STR::FastNiceValue(stage + 1));
}

LevelDifficultyValues LevelSetup::CalcLevelSettings4Difficulty(int levelStageIndex) const {
	LevelDifficultyValues values = LevelDifficultyValues::empty();
	AdvanceLevelSettingsToNextStage(values, levelStageIndex);
	if (tunnelBitLength) values.tunnelBitLength = *tunnelBitLength;
	values.tunnelDimensions = tunnelDimension;
	values.tunnelShape = tunnelShape;
	if (values.levelLengthInMeters != 0) {
		// Snap to whole bits, and finish shortly before the end of the last one.
		const float bitLength = values.tunnelBitLength;
		values.levelLengthInBits = ToInt(std::floor(values.levelLengthInMeters / bitLength + 0.5f));
		values.levelLengthInMeters = float(values.levelLengthInBits) * bitLength - 0.2f * bitLength;
	}
	return values;
}

float LevelSetup::CalcSpeed4Level(int stage) const {
	const float growth = float(std::max(0, stage)) * speedScalePerStage * baseSpeed;
	return baseSpeed + growth / (1 + float(stage) / 20);
}

void LevelSetup::AdvanceLevelSettingsToNextStage(LevelDifficultyValues& values, int levelStageIndex) const {
	const int difficulty = LevelSetups::CalcLevelDifficultyCurve(levelStageIndex);
	values.levelStageNum = levelStageIndex;
	values.difficultyLevel = difficulty;
	values.difficultyEnemy = LevelSetups::CalcEnemyDifficultyCurve(levelStageIndex);
	values.difficultyWalls = LevelSetups::CalcWallDifficultyCurve(levelStageIndex);
	values.curStageSpeed = CalcSpeed4Level(levelStageIndex);
	values.stageSpeedChange = values.curStageSpeed - CalcSpeed4Level(levelStageIndex - 1);

	float& time = values.baseTimeInSeconds;
	float& length = values.levelLengthInMeters;
	time = baseTimeInSeconds * (1 + float(difficulty) * timeScalePerDifficulty);
	length = float(baseLengthInMeters) * (1 + float(difficulty) * lengthScalePerDifficulty);
	switch (levelLengthMode) {
	case LevelLengthMode::MetersIsAdjusted: length = time * values.curStageSpeed; break;
	case LevelLengthMode::SpeedIsAdjusted: values.curStageSpeed = length / time; break;
	case LevelLengthMode::TimeIsAdjusted: time = length / values.curStageSpeed; break;
	case LevelLengthMode::Infinite: length = 0; break;
	}

	// Endless levels and Salder get new seeds for every game; elsewhere a stage always has the same content.
	const bool isRandom = length == 0 || myLevelRefName == LevelSetups::SalderrunLevelName;
	const auto seedOfStage = [&](int seed, int step, int mod) {
		return seed + (isRandom ? ZELRandoms::RandomRange(1, 2358) : ZELMathf::Mod(step * levelStageIndex, mod));
	};
	values.seedWalls = seedOfStage(seedWalls, 456, 666667);
	values.seedEnemy = seedOfStage(seedEnemy, 4569, 666663);
	values.seedItems = seedOfStage(seedItems, 156, 666661);
	values.seedTurns = seedOfStage(seedTurns, 356, 666669);
	values.seedVisuals = seedOfStage(seedVisuals, 756, 666677);

	values.scorePerBit = CalcScore4Bit(difficulty);
	values.baseScorePerMeterTravelled = scorePerMeterTravelled;
	values.scoreMeterMult4Speed = scorePerMeterTravelledSpeedBonus;
	GameManager::SummedScores().levelRewardBaseScore = CalcFinishingScore(difficulty);
}

int LevelSetup::easedDifficulty(int difficulty, int steps, int easeOffset) {
	return steps == 0 ? 0 : std::max(0, difficulty - easeOffset) / steps;
}

int LevelSetup::CalcScore4Bit(int level) const {
	return ZELMathf::FloorToInt(scorePerMeterTravelled * (1 + float(level) * scoreMultiplierPerDifficulty));
}

int LevelSetup::CalcFinishingScore(int level) const {
	return ZELMathf::FloorToInt(float(scoreForFinishingLevel) * (1 + float(level) * scoreMultiplierPerDifficulty));
}
