#include "engine/base/PerApp.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/rims/TunnelGFX_Generators.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldCreator.h"
#include "input/KeshTouchModule.h"
#include "ui/screens/PanelManager.h"
#include "visuals/world/SkyboxCreator.h"

namespace {

// The wide, flat, slow tunnel with lime rims behind the main menu.
class Logic_Mainmenu : public Logic_Base {
protected:
	void InitAndPrepare() override {
		wasPageShown_ = PanelManager::IsShowingPanel("mainmenu");
		randomGenerators->InitSeedToRandom();
		AddRimStream(StepperIDs::Main_0, 8, &Logic_Mainmenu::visualEvent);
	}

	void onBeforeFirstBit() override {
		lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(25);
		WorldCreator::NewTunnelDim(10, 3);
		Player::SetLevelTotalPreviousBitsSummedMeters(0);
		TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::Boost);
		Player::OnCountdownEvent(Player::OrientationStatus::Enter_Menu);
		KeshTouchModule::SetGameInputActive(true);
		if (!wasPageShown_) PanelManager::ShowView_Stacked("mainmenu");
	}

	void onRequestDecorationEveryBitsFrom1(int bitIndex) override {
		// Building the skybox is slow, so do it once, after the first bits.
		struct SkyboxDelay {
			int bits = 2;
		};
		if (PerApp<SkyboxDelay>().bits-- == 0) SkyboxCreator::CreateBox();
		testGoStraight(bitIndex);
	}

private:
	void visualEvent(Reserver& reserver) {
		DecorateWithTwins(reserver, {.colors = ColorsMain,
									 .baseColors = TunnelGFX::Base_Colors_Lime,
									 .rimWidth = 0.8f,
									 .extraWidth = 1.2f,
									 .create = TunnelGFX_Centers::CreateSides,
									 .brightness = 0.7f});
	}

	// The first bit comes up to a second after the switch. If the page was already open at the switch, the player may
	// have left it by then and must not be pulled back.
	bool wasPageShown_ = false;
};

} // namespace

static const Logic::ClassEntry entry("Logic_Mainmenu", Logic_Base::Start<Logic_Mainmenu>);
