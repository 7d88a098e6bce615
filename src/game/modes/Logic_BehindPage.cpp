#include "game/modes/Logic_BehindPage.h"

#include "game/player/Player.h"
#include "game/rims/TunnelGFX_Generators.h"
#include "game/tunnel/TunnelManager.h"
#include "ui/screens/PanelManager.h"

void Logic_BehindPage::InitAndPrepare() {
	randomGenerators->InitSeedToRandom();
	lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(25);
	AddRimStream(StepperIDs::Main_0, 4, &Logic_BehindPage::eventTunnel_0_Main);
}

void Logic_BehindPage::eventTunnel_0_Main(Reserver& reserver) {
	const auto config = TunnelGFX::Config::GetDefaultRimVisuals(*randomGenerators, ColorsMain);
	TunnelGFX_Corners::CreateCorners_A(visualComposite_Recycle, reserver, config);
	reserver.SetGlobalBrightness(0.7f);
}

namespace {

class Logic_Score : public Logic_BehindPage {
protected:
	void InitAndPrepare() override {
		Logic_BehindPage::InitAndPrepare();
		wasPageShown_ = PanelManager::IsShowingPanel("score");
	}
	void onBeforeFirstBit() override {
		TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::ScoreMenu);
		if (!wasPageShown_) PanelManager::ShowView_Stacked("score");
		Player::Disable();
	}

private:
	// A page that was already open at the switch may have been left by the first bit, and must not come back.
	bool wasPageShown_ = false;
};

class Logic_Config : public Logic_BehindPage {
protected:
	void onBeforeFirstBit() override {
		TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::Config);
		Player::Disable();
	}
};

} // namespace

static const Logic::ClassEntry score("Logic_Score", Logic_Base::Start<Logic_Score>);
static const Logic::ClassEntry config("Logic_Config", Logic_Base::Start<Logic_Config>);
