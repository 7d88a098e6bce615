#pragma once

#include "game/modes/Logic_Staged.h"

#include <initializer_list>

// What sets one StageLogic mode apart from the others. StageLogicTable.cpp has one of these for each mode.
struct StageRules {
	static constexpr int LEVEL_RHYTHM = 0; // stands for the level's rhythmBase

	// The number of events in each series of a block.
	enum class Density {
		ByDifficulty, // one per 50 m at difficulty 0, up to one per 10 m at 30
		OnePerSecond, // at the target speed, but 2 to 100
		OnePer20Meters,
		ThreePerBlock
	};
	// What a block does before it starts its listed series.
	enum class Opening {
		Nothing,
		SpeedStep,    // raises the speed: 15, 18, 21, ...
		WallsOrLasers // starts a series of bars or of laser ports, at random
	};
	struct Series {
		Patterns::Pattern pattern;
		float shift = 0; // delays the events by this fraction of a step
		bool hasRandomPositionOffset = false;
	};

	// Where the rims get their colors each time that they are renewed.
	enum class Palette {
		Lime,             // a harmony around a random lime color
		LimeByGameStream, // the same, but the color is drawn from the general stream instead of the visual one
		Unrelated,        // four unseeded colors
		Unchanged
	};
	struct Rim {
		void (*create)(VisualComposite&, Reserver&, const TunnelGFX::Config&);
		TunnelGFX::ColorGroup colorGroup = TunnelGFX::ColorGroup::Main;
		float width = 0.8f, extraMult = 1;
	};

	int rhythmBase = LEVEL_RHYTHM; // overwrites the level's
	int newSeriesAfterBitCount = LEVEL_RHYTHM;
	Density density;
	Opening opening = Opening::Nothing;
	std::initializer_list<Series> series;
	// One of them closes the stage. With none the tunnel stays straight, and the game is won by distance.
	std::initializer_list<Patterns::Pattern> bosses;

	int rimEveryBits = LEVEL_RHYTHM;
	Palette palette = Palette::Lime;
	CurveRimStripesStore::RandomMode mainFalloff = CurveRimStripesStore::RandomMode::AnySymmetric;
	std::initializer_list<Rim> rims;
	bool hasDecoration = false; // a second stream of spiraling rims
};

// The base of the seven modes that no level names. A stage is a row of blocks, each a few series of obstacles and items
// that run side by side and are followed by one empty bit; the boss comes when the stage's bits are used up.
class StageLogic : public Logic_Staged {
public:
	explicit StageLogic(const StageRules& rules) : rules_(rules) {}

protected:
	void InitAndPrepare() override;
	void onGameOnlyBitCreatorFrom1(int bitIndex) override;
	void levelGameCreator() override;
	void StartBoss() override;
	CountedRef<BitSetup> onRequestBit_Shared() override;

private:
	bool EndsByDistance() const { return std::empty(rules_.bosses); }
	int OrLevelRhythm(int bits) const { return bits == StageRules::LEVEL_RHYTHM ? LevelSettings.rhythmBase : bits; }
	float BlockLength() const;
	int EventCount() const;

	void StartBlock();
	void StartWallsOrLasers(int count);

	void visualEvent(Reserver& reserver);
	void PickColors();

	const StageRules& rules_;
	int nextSpeedUpBit = 4;    // bits since the last block; with the usual rhythm the first bit starts one
	int speedBoostCounter = 1; // the number of the coming speed step
};
