#include "engine/base/PerApp.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldCreator.h"

namespace {

// The app's first bits: empty and fast. A single instance lives as long as the app.
class Logic_Empty : public Logic_Base {
public:
	static std::shared_ptr<Logic_Base> onActivate(const Logic::ActivationSettings&) {
		auto& instance = PerApp<std::shared_ptr<Logic_Empty>>();
		if (!instance) instance = std::make_shared<Logic_Empty>();
		return instance;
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
		if (!initialized && WorldCreator::IsGameLerpersActive()) {
			initialized = true;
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
	bool initialized = false; // the lerpers are created after the first bits
};

} // namespace

static const Logic::ClassEntry entry("Logic_Empty", Logic_Empty::onActivate);
