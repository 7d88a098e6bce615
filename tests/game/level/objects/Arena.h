#pragma once

#include "game/flow/GameManager.h"
#include "game/level/ai/AISetups.h"
#include "game/level/enemies/EnemySetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "shapes/MeshSettings.h"
#include "support/GameWorld.h"
#include "visuals/catalog/VisualSettings.h"

#include <gtest/gtest.h>

#include <deque>

// The running game with an empty tunnel (art mode), in which a test places its own objects. The ship stands still in
// the middle of the tunnel until told to fly. Touching an object is counted instead of hurting the player.
class Arena : public testing::Test {
protected:
	using PositionType = LevelObjectBase::PositionType;
	using Status = LevelObjectBase::ObjectLiveStatus;

	Arena() {
		GameManager::StartZenmode();
		world.WaitForPanel("zenhud").FlyFor(1);
		SetSpeed(0);
		GameManager::ForceResetAllStatsAfterGame();
		touches = 0;
	}
	~Arena() override {
		LevelObjectBase::ForceTerminateAllObjects();
		SetSpeed(40);
	}

	void Step(int frames = 1, double seconds = 1 / 60.0) { world.Engine().Step(frames, seconds); }
	void SetSpeed(float speed) {
		Player::setSpeedByDuration(speed, 0);
		Step(2);
	}

	// A root `meters` ahead of the ship. It has no position until the next Step.
	LevelObject& Spawn(std::string_view name, float meters, Vec2 uv = {}, const MeshSettings& mesh = {}) {
		LevelObject& object = *LevelObjectBase::CreateRootItem(name, *logic, mesh, {});
		Lerper& lerper = *object.PathLerper();
		WorldCreator::world()->PlayerLerper()->CopyTo(lerper);
		lerper.StepAndCreateMore(meters);
		object.SetPosUV(uv);
		return Disarm(object);
	}
	LevelObject& Wall(float meters, Vec2 halfSize = {4, 4}, Vec2 uv = {}) {
		return Spawn("wall_square", meters, uv, MeshSettings::emptyDim(halfSize));
	}
	LevelObject& Attach(std::string_view name, LevelObject& parent, Direction face, Vec3 offset = {}) {
		return Disarm(*LevelObjectBase::CreateAttachedItem(name, *logic, {}, {}, parent, face, offset));
	}
	static void EachTick(LevelObjectBase& object, AISetup::Action action) {
		AISetups::init_NULL(object).AddStateAction(AISetup::LogicState::Always, action);
	}
	// The object's own copy of its catalog entry.
	static EnemySetup& EntryOf(LevelObjectBase& object) {
		return const_cast<EnemySetup&>(*object.refOriginalEnemySetupInfo);
	}

	static Vec3 Pivot(const LevelObjectBase& object) { return object.GetLastKnownPosition(PositionType::MeshPivot); }
	static Vec3 Target(const LevelObjectBase& object) {
		return object.GetLastKnownPosition(PositionType::EnemyTargetLockingCenter);
	}
	static size_t RootCount() { return LevelObjectBase::activeMoverItems().size(); }
	static std::vector<LevelObjectBase::TargetHitPoints> RayHits(Vec3 from, Vec3 to) {
		std::vector<LevelObjectBase::TargetHitPoints> hits;
		LevelObjectBase::EvaluateRayHitsToAll(from, to, DamageMode::DirectShot, hits);
		return hits;
	}
	// What a ray along the object's z axis hits, through the point `xy` of its current pose.
	static std::vector<LevelObjectBase::TargetHitPoints> RayHitsThrough(const LevelObjectBase& object, Vec2 xy) {
		const LevelObjectBase::PreviousFrameData& pose = object.GetCurrentFrameData();
		return RayHits(pose.ToWorld({xy.x, xy.y, -5}), pose.ToWorld({xy.x, xy.y, 5}));
	}

	GameWorld world;
	std::shared_ptr<Logic_Base> logic = std::make_shared<Logic_Base>();
	static inline int touches = 0;

private:
	LevelObject& Disarm(LevelObject& object) {
		EnemySetup& entry = entries_.emplace_back(*object.refOriginalEnemySetupInfo);
		entry.onCollided2Player_call = [](LevelObjectBase&) { touches++; };
		object.refOriginalEnemySetupInfo = &entry;
		return object;
	}

	std::deque<EnemySetup> entries_;
};
