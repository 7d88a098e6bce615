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
		visualComposite_Recycle.AddVisual(
			StepperIDs::Main_0, ReserveType::Rim, 8, [this](StepperIDs, Reserver& reserver) {
				DecorateWithTwins(reserver, {ColorsMain, TunnelGFX::Base_Colors_Lime, true, 0.8f, 1.2f, 0,
											 TunnelGFX_Centers::CreateSides, 0.7f});
			});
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
	// The first bit comes up to a second after the switch. A player who already had the page may have moved on by then.
	bool wasPageShown_ = false;
};

}

static const Logic::ClassEntry entry("Logic_Mainmenu", Logic_Base::Start<Logic_Mainmenu>);
