#include "game/modes/Logic_Zen.h"

#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/rims/TunnelGFX_Generators.h"
#include "maths/random/ZELRandoms.h"
#include "palette/CurveRimStripesStore.h"
#include "ui/hud/GUI_ZenHUD.h"
#include "visuals/world/SkyboxCreator.h"

using RandomMode = CurveRimStripesStore::RandomMode;

namespace {
struct ZenState {
	float UserTurnRate = 0.5f;
	int Every3rdRandom = 0; // carries over into the next game
};
ZenState& State() { return PerApp<ZenState>(); }
}

void Logic_Zen::SetUserTurnRate(float rate) { State().UserTurnRate = rate; }

namespace {

class ZenMode : public Logic_Base {
protected:
	void InitAndPrepare() override {
		lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(0);
		LevelSettings.rhythmBase = 8;
		const auto add = [this](StepperIDs id, int everyBits, void (ZenMode::*make)(Reserver&)) {
			visualComposite_Recycle.AddVisual(
				id, ReserveType::Rim, everyBits,
				[this, make](StepperIDs, Reserver& reserver) { (this->*make)(reserver); });
		};
		add(StepperIDs::Main_0, 8, &ZenMode::visualEvent_Main);
		add(StepperIDs::Secondary, 15, &ZenMode::visualEvent_Decoration);
		add(StepperIDs::Third, 6, &ZenMode::visualEvent_Decoration2nd);
	}

	void onBeforeFirstBit() override {
		Player::Disable();
		GUI_ZenHUD::ResetAtZenLogicFirstBit();
		SkyboxCreator::CreateBox(); // the player may have left the menu before it built the skybox
	}

	void onGameOnlyBitCreatorFrom1(int) override {
		turnCheckForOrigoReset(true);
		if (RestoreOrigoMode) return;
		State().Every3rdRandom = (State().Every3rdRandom + 1) % 3;
		if (State().Every3rdRandom == 2)
			lastTurn_AutoRecycled = TurnSetup::NewTurnSetup(ZELRandoms::RandomVector3(40) * State().UserTurnRate, 0);
	}

	void processEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit&) override {
		if (eve == Lerper::LerperEvent::Series_Ended && eventLerper.lerperType == Lerper::LerperType::Player)
			Player::Disable();
	}

private:
	void visualEvent_Main(Reserver& reserver) {
		const ColorInfo& color = TunnelGFX::ColorByIndex(TunnelGFX::Base_Colors_All, Random::Range(0, 34));
		const RimCurve main1 = CurveRimStripesStore::Random(RandomMode::Anykind);
		const ColorSet neighbor = color.RandomNeighbor();
		const RimCurve main2 = CurveRimStripesStore::Random(RandomMode::SymmetricSingleLines);
		ColorsMain.SetPair(TunnelGFX::ColorGroup::Main, color.me, main1, neighbor, main2);
		const RimCurve sec1 = CurveRimStripesStore::Random(RandomMode::Anykind);
		const ColorSet triad = color.RandomTriad();
		const RimCurve sec2 = CurveRimStripesStore::Random(RandomMode::AnySymmetric);
		ColorsMain.SetPair(TunnelGFX::ColorGroup::Sec, color.opposite, sec1, triad, sec2);

		auto config = TunnelGFX::Config::GetDefaultRimVisuals(*randomGenerators, ColorsMain);
		config.SetRimWidth(0.4f, 1.4f);
		TunnelGFX_Corners::CreateCorners_A(visualComposite_Recycle, reserver, config);
	}
};

}

static const Logic::ClassEntry entry("Logic_Zen", Logic_Base::Start<ZenMode>);
