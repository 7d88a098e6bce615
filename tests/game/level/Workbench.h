#pragma once

#include "game/level/Placement.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"
#include "support/GameShootingRange.h"

#include <gtest/gtest.h>

// A running level in which the ship stands still in an empty tunnel, with an open series for the placement helpers.
class Workbench : public testing::Test {
protected:
	using PositionType = LevelObjectBase::PositionType;

	~Workbench() override { stepper.Recycle(); }

	void Step(int frames = 1) { world.Engine().Step(frames); }
	static const std::vector<LevelObjectBase*>& Roots() { return LevelObjectBase::activeMoverItems(); }

	// Objects are created 100 m away; this moves one along the tunnel until it is `meters` ahead of the ship.
	static void MoveTo(LevelObjectBase& object, float meters) {
		Lerper& lerper = *object.PathLerper();
		Player::PathLerper()->CopyTo(lerper);
		lerper.StepAndCreateMore(meters);
	}
	// A point of the object's mesh in the frame of the tunnel's cross-section at its root.
	static Vec3 OnCrossSection(const LevelObjectBase& object, Vec3 local = {}) {
		const LevelObjectBase& root = object.parentObj ? *object.parentObj : object;
		const Locator& locator = root.FirstLocator();
		return Inverse(locator.GetRot()) * (object.GetCurrentFrameData().ToWorld(local) - locator.GetPos());
	}

	GameWorld world;
	ShootingRange range{world};
	std::shared_ptr<Logic_Base> logic = std::make_shared<Logic_Base>();
	LevelCreator::LevelStepper& stepper =
		LevelCreator::newSimple([](auto, const auto&) {}, LevelCreator::Creator::NewCount(logic.get(), 1e6, 0));
	const LevelCreator::Creator& me = stepper.creatorSettings;
};
