#pragma once

#include "audio/AudioTypes.h"
#include "engine/base/Math.h"
#include "maths/TunnelSize.h"

#include <string>

enum class LevelLengthMode { MetersIsAdjusted, SpeedIsAdjusted, TimeIsAdjusted, Infinite };
enum class TunnelShape { Square, Round, Horizon, Vertical, Room, Empty, Ground, Sky, WallLeft, WallRight };

// What the tunnel does for a while.
enum class TunnelEvents { None, Normal, LeftRight, TopDown, Roll, Curve };

// One stage of a level: what a running game mode asks for its length, speed, seeds and score.
struct LevelDifficultyValues {
	int levelStageNum = 0;
	int difficultyLevel = 0, difficultyEnemy = 0, difficultyWalls = 0;
	float baseTimeInSeconds = 50;
	float levelLengthInMeters = 0; // 0 is endless
	int levelLengthInBits = 0;
	float curStageSpeed = 10;
	float stageSpeedChange = 0; // against the stage before
	float tunnelBitLength = 0;
	Vec2 tunnelDimensions = TunnelSize::def_9_6.wh;
	TunnelShape tunnelShape = TunnelShape::Square;
	int rhythmBase = 4; // bits in a group
	int scorePerBit = 0;
	float baseScorePerMeterTravelled = 0;
	float scoreMeterMult4Speed = 0;
	int seedWalls = 0, seedEnemy = 0, seedItems = 0, seedTurns = 0, seedVisuals = 0;
	TunnelEvents lastEvent = TunnelEvents::None;

	static LevelDifficultyValues empty();
	static LevelDifficultyValues RandomSeeds();

	bool ImInfiniteMode() const { return levelLengthInMeters == 0; }
	bool IsLast5PhaseStage() const { return levelStageNum % 5 == 4; }
	bool IsEvery2ndStage() const { return levelStageNum % 2 == 1; }

	// What begins with this bit; None while the last event goes on. Early stages know only Normal.
	TunnelEvents IsEventChange(int bitIndexFrom1);
	TunnelEvents currentTunnelEvent(int bitIndexFrom1) const;
};

// A level as the player chooses it. From the level and a stage follow the values of a game.
class LevelSetup {
public:
	std::string myLevelRefName;
	std::string className; // of its game mode
	std::string titleName, desc;
	std::string scoreBoardName; // of the games service
	int sortingValue = 0;
	int logicPar1 = 0; // handed to the mode

	LevelLengthMode levelLengthMode = LevelLengthMode::MetersIsAdjusted;
	int maxPlayableStage = -1; // -1: no limit
	MusicType musicType = MusicType::Slow;
	float baseTimeInSeconds = 30;
	int baseLengthInMeters = 500;
	float baseSpeed = 10;
	float timeScalePerDifficulty = 0.03f;
	float lengthScalePerDifficulty = 0.1f;
	float speedScalePerStage = 0.05f;

	float scorePerMeterTravelled = 10;
	float scorePerMeterTravelledSpeedBonus = 0;
	int scoreForFinishingLevel = 0;
	float scoreMultiplierPerDifficulty = 0.1f;

	int seedWalls = 1, seedEnemy = 12, seedItems = 123, seedTurns = 1234, seedVisuals = 12345;
	TunnelShape tunnelShape = TunnelShape::Square;
	Vec2 tunnelDimension = TunnelSize::def_9_6.wh;

	std::string (*onCreateStageName)(int stage) = nullptr;

	bool isPlayable() const { return true; }
	bool isVisible() const { return true; }

	// Both also tell the score summary what finishing the stage is worth.
	LevelDifficultyValues CalcLevelSettings4Difficulty(int levelStageIndex) const;
	void AdvanceLevelSettingsToNextStage(LevelDifficultyValues& values, int levelStageIndex) const;

	int CalcScore4Bit(int level) const;
	int CalcFinishingScore(int level) const;
	float CalcSpeed4Level(int stage) const;
};
