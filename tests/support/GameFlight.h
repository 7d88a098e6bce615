#pragma once

#include "engine/objects/SceneObject.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic.h"
#include "game/modes/Logic_Zen.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

// The tunnel and its modes, without UI or rendering.
struct Flight {
	TestApp app;
	std::vector<std::string> modes;

	Flight() {
		TunnelManager& tunnel = SceneObject::New("Tunnel")->Add<TunnelManager>();
		tunnel.Init();
		Note();
	}
	const World& world() { return *WorldCreator::world(); }
	const Lerper& player() { return *world().PlayerLerper(); }

	void StartArtMode() {
		const std::string_view level = LevelSetups::ZenModeLevelName;
		Logic::SetNextStartingLevelSettings(level, &LevelSetups::GetLevelStaticData(level), 0, 0);
		Logic::SwitchLogic(level);
		Logic_Zen::SetUserTurnRate(1);
	}

	void Note() {
		const std::string& mode = Logic::CurrentLogic()->idname;
		if (modes.empty() || modes.back() != mode) modes.push_back(mode);
	}
	template<class Check> void Fly(float seconds, Check check) {
		for (int frame = 0; frame < int(seconds * 60); frame++) {
			app.Step();
			Note();
			check();
			if (testing::Test::HasFatalFailure()) return;
		}
	}
	void Fly(float seconds) {
		Fly(seconds, [] {});
	}
};
