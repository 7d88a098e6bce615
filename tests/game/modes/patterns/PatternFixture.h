#pragma once

#include "game/flow/GameManager.h"
#include "game/level/ai/AISetup.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic_Base.h"
#include "support/GameWorld.h"

#include <gmock/gmock.h>

#include <map>

// Calls patterns by hand, for a mode of its own, in the empty tunnel of art mode.
class PatternFixture : public testing::Test {
protected:
	using Objects = std::vector<LevelObjectBase*>;
	using Draws = std::map<RandomGenerator, int>;

	PatternFixture() {
		GameManager::StartZenmode();
		world.WaitForPanel("zenhud").FlyFor(3);
		StartSeries(1);
	}
	~PatternFixture() override {
		series->Recycle();
		LevelObjectBase::ForceTerminateAllObjects();
	}

	// A series that never fires by itself.
	void StartSeries(int eventCount) {
		if (series) series->Recycle();
		series =
			&LevelCreator::newSimple([](auto, auto&) {}, LevelCreator::Creator::NewCount(logic.get(), 1e5, eventCount));
	}
	LevelCreator::Creator& Settings() { return series->creatorSettings; }
	void SetDifficulty(int difficulty) {
		logic->LevelSettings.difficultyWalls = logic->LevelSettings.difficultyEnemy = difficulty;
	}

	// Clears the tunnel, sends the pattern one event and returns the roots that it placed, oldest first.
	Objects Place(Patterns::Pattern pattern, Patterns::EventType event = Patterns::EventType::Event) {
		LevelObjectBase::ForceTerminateAllObjects();
		pattern(event, Settings());
		LevelObjectBase::FinishAllNewlyCreatedObjects();
		return LevelObjectBase::activeMoverItems();
	}

	// How many numbers one event takes from each generator. Generators that it doesn't use are left out.
	Draws CountDraws(Patterns::Pattern pattern, Patterns::EventType event = Patterns::EventType::Event) {
		RecyclableRandomStates before = *logic->randomGenerators;
		Place(pattern, event);
		RecyclableRandomStates after = *logic->randomGenerators;
		Draws draws;
		for (int i = 0; i < int(RandomGenerator::Last); i++) {
			const auto generator = RandomGenerator(i);
			const uint32_t next = after.nextUInt32(generator);
			while (before.nextUInt32(generator) != next) draws[generator]++;
		}
		return draws;
	}

	static int CountChildren(const Objects& roots) {
		int count = 0;
		for (const LevelObjectBase* root : roots) count += int(root->childObjs.size());
		return count;
	}
	// The parameters of the object's n-th permanent action.
	static const AICreationSettings& ActionSettings(const LevelObjectBase& object, int n = 0) {
		return object.debugGetAI()->Actions(AISetup::LogicState::Always)[n].customValues;
	}

	GameWorld world;
	std::shared_ptr<Logic_Base> logic = std::make_shared<Logic_Base>();
	LevelCreator::LevelStepper* series = nullptr;
};
