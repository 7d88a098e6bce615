#include "engine/base/PerApp.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldCreator.h"

// The first metres of the app: nothing to see, and fast. There is one for the app's whole life.
class Logic_Empty : public Logic_Base {
public:
	static std::shared_ptr<Logic_Base> onActivate(const Logic::ActivationSettings&) {
		auto& only = PerApp<std::shared_ptr<Logic_Empty>>();
		if (!only) only = std::make_shared<Logic_Empty>();
		return only;
	}

	Logic_Empty() {
		RandomCurrent::SetGenerator(randomGenerators);
		randomGenerators->InitSeedToRandom();
	}

protected:
	void onBeforeFirstBit() override {
		TunnelManager::SetMinimumSpeedFailsafe(80);
		Player::Disable();
	}

	CountedRef<BitSetup> onRequestBit_Shared() override {
		constexpr float LengthOfPaddingEmptyBit = 10;
		if (!listens_ && WorldCreator::IsGameLerpersActive()) {
			listens_ = true;
			ListenToLerpers();
		}
		if (!lastTurn_AutoRecycled) lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(LengthOfPaddingEmptyBit);
		return MakeBit(BitType::Straight);
	}

	void processEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit&) override {
		if (eve != Lerper::LerperEvent::Bit_Started || eventLerper.lerperType != Lerper::LerperType::Far) return;
		TunnelManager::SetNewSpeedByPreset2(100, TunnelManager::Immediate);
		Logic::SwitchLogic("starstretch");
	}

private:
	bool listens_ = false; // the cursors come after the first bits
};

static const Logic::ClassEntry entry("Logic_Empty", Logic_Empty::onActivate);
