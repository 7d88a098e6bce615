#pragma once

#include "game/level/objects/LevelObjectBase.h"
#include "support/GameCrossSection.h"

#include <array>
#include <optional>
#include <vector>

// Plays whatever level is running: dodges, collects and shoots. It steers by turning the virtual device, so its input
// passes through the sensors as a player's does. Call Update() before every frame:
//
//     Autopilot pilot;
//     for (int frame = 0; frame < 600; frame++) {
//         pilot.Update();
//         app.Step();
//     }
//
// It allocates nothing once its lists have grown, and does nothing outside a game. StageRun adds starting and checking.
class Autopilot {
public:
	enum class Shoots { Always, WhenHeldByBoss, Never };
	enum class Shield {
		Ghost, // refilled before every frame: proves that a stage can be completed, whatever the pilot's skill
		Honest // left alone
	};
	struct Settings {
		Shoots shoots = Shoots::Always;
		Shield shield = Shield::Ghost;
		bool steers = true;         // otherwise it stays in the middle and doesn't shoot
		bool collects = true;       // all pick-ups except those that change the speed
		bool takesSpeedUps = false; // these too
		bool firesByMouse = false;  // through the fire areas, instead of calling the weapon hands directly
	};

	static constexpr float SIDE_SPEED = 20; // m/s across the tunnel

	Autopilot() = default;
	explicit Autopilot(Settings settings) : settings(settings) {}

	void Update(float seconds = 1 / 60.0f); // the length of the coming frame
	int TriggerPulls() const { return triggerPulls_; }

	Settings settings; // may be changed in flight

private:
	struct Obstacle {
		float seconds; // until the ship reaches it
		CrossSection blocked;
	};

	void RefillShield() const;
	const LevelObjectBase* ChooseTarget() const;
	Vec2 WantedPosition(const LevelObjectBase* target) const;
	void FindObstacles();
	std::optional<CrossSection> SafeCells(int margin) const;
	Vec2 Dodge(Vec2 wanted);
	void SteerTowards(Vec2 uv, float seconds);
	bool IsAimingAt(const LevelObjectBase& target);
	void SetTrigger(int hand, bool isDown);

	Vec2 steering_; // the UV that the hands are turned to
	float frameSeconds_ = 0, flightSeconds_ = 0;
	float heldSeconds_ = 0; // in front of the current boss
	int targetID_ = 0;      // the creation id of the current target
	std::array<bool, 2> isTriggerDown_{};
	int triggerPulls_ = 0;
	std::vector<Obstacle> obstacles_; // nearest first
	std::vector<LevelObjectBase::TargetHitPoints> hits_;
};
