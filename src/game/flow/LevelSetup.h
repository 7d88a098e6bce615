#pragma once

#include "audio/AudioTypes.h"
#include "engine/base/Math.h"
#include "engine/objects/Object.h"
#include "math/TunnelSize.h"

#include <optional>
#include <string>

class Texture;
struct LevelPrintData;

enum class LevelLengthMode { MetersIsAdjusted, SpeedIsAdjusted, TimeIsAdjusted, Infinite };
enum class TunnelShape { Square, Round, Horizon, Vertical, Room, Empty, Ground, Sky, WallLeft, WallRight };

// The kind of turns that a group of tunnel bits makes.
enum class TunnelEvents { None, Normal, LeftRight, TopDown, Roll, Curve };

// The values of one stage of a level: length, speed, seeds and scoring. Each running game logic has its own copy.
struct LevelDifficultyValues {
	int levelStageNum = 0;
	int difficultyLevel = 0, difficultyEnemy = 0, difficultyWalls = 0;
	float baseTimeInSeconds = 50;
	float levelLengthInMeters = 0; // 0 is endless
	int levelLengthInBits = 0;
	float curStageSpeed = 10;
	float stageSpeedChange = 0; // gained since the previous stage
	float tunnelBitLength = 0;  // for counting the bits, not for building them
	Vec2 tunnelDimensions = TunnelSize::def_9_6.wh;
	TunnelShape tunnelShape = TunnelShape::Square; // has no effect
	int rhythmBase = 4;                            // bits per rhythm group
	int scorePerBit = 0;
	float baseScorePerMeterTravelled = 0;
	float scoreMeterMult4Speed = 0;
	// Read once, when a game starts, to seed the mode's random streams. Vurivaru then overwrites them without effect,
	// so they don't tell which level was built: to repeat one, seed the shared `Random`.
	int seedWalls = 0;
	int seedEnemy = 0;
	int seedItems = 0;
	int seedTurns = 0;
	int seedVisuals = 0;
	TunnelEvents lastEvent = TunnelEvents::None;

	static LevelDifficultyValues empty();
	static LevelDifficultyValues RandomSeeds();
	static LevelDifficultyValues RandomPresetSeeds();

	bool ImInfiniteMode() const { return levelLengthInMeters == 0; }
	bool IsLast5PhaseStage() const { return levelStageNum % 5 == 4; }
	bool IsEvery2ndStage() const { return levelStageNum % 2 == 1; }

	// The event that begins with this bit, or None while the last one continues. Early stages always get Normal.
	TunnelEvents IsEventChange(int bitIndexFrom1);
	TunnelEvents calcEventChange(int bitIndexFrom1); // the same without the rule for early stages
	TunnelEvents currentTunnelEvent(int bitIndexFrom1, int* indexInGroup = nullptr) const;
};

// One row of the level table. The values of a game are derived from it and a stage number.
class LevelSetup {
public:
	using LevelLengthMode = ::LevelLengthMode;
	using TunnelShape = ::TunnelShape;
	using LevelDifficultyValues = ::LevelDifficultyValues;
	using LevelPrintData = ::LevelPrintData;

	std::string myLevelRefName;
	std::string className; // of its game logic
	std::string titleName, desc;
	std::string scoreBoardName; // leaderboard id
	int sortingValue = 0;
	int logicPar1 = 0;    // custom value for the logic, which no logic reads
	Ref<Texture> lvlIcon; // set by LevelIconStore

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

	int seedWalls = 1;
	int seedEnemy = 12;
	int seedItems = 123;
	int seedTurns = 1234;
	int seedVisuals = 12345;
	TunnelShape tunnelShape = TunnelShape::Square; // has no effect
	std::optional<float> tunnelBitLength;          // changes how many bits a stage has, not how long they are built
	Vec2 tunnelDimension = TunnelSize::def_9_6.wh;

	static std::string onCreateStageNameSimple(int stage); // "Stage - 1" and so on
	std::string (*onCreateStageName)(int stage) = &onCreateStageNameSimple;
	bool (*onIsPlayable_call)(const LevelSetup&) = nullptr; // null: always
	bool (*onIsVisible_call)(const LevelSetup&) = nullptr;

	bool isPlayable() const { return !onIsPlayable_call || onIsPlayable_call(*this); }
	bool isVisible() const { return !onIsVisible_call || onIsVisible_call(*this); }

	// Writes the description and the player's record of this level.
	void onDesc(const LevelPrintData& labels) const;

	// Both also write the stage's finishing score into the score summary.
	LevelDifficultyValues CalcLevelSettings4Difficulty(int levelStageIndex) const;
	void AdvanceLevelSettingsToNextStage(LevelDifficultyValues& values, int levelStageIndex) const;

	int CalcScore4Bit(int level) const;
	int CalcFinishingScore(int level) const;
	float CalcScore4Meter2(float meter) const { return meter * scoreMultiplierPerDifficulty; }
	float CalcSpeed4Level(int stage) const;
	static int easedDifficulty(int difficulty, int steps, int easeOffset);
};
