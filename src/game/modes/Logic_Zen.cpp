#include "game/modes/Logic_Zen.h"

#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "game/modes/Logic_Playable.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "math/random/ZELRandoms.h"
#include "ui/hud/GUI_ZenHUD.h"

namespace {
struct ZenState {
	float UserTurnRate = 0.5f;
	int Every3rdRandom = 0; // carries over into the next game
};
ZenState& State() { return PerApp<ZenState>(); }
} // namespace

void Logic_Zen::SetUserTurnRate(float rate) { State().UserTurnRate = rate; }

namespace {

class ZenMode : public Logic_Playable {
protected:
	void InitAndPrepare() override {
		lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(0);
		LevelSettings.rhythmBase = 8;
		AddRimStream(StepperIDs::Main_0, 8, &ZenMode::visualEvent_Main);
		AddRimStream(StepperIDs::Secondary, 15, &ZenMode::visualEvent_Decoration);
		AddRimStream(StepperIDs::Third, 6, &ZenMode::visualEvent_Decoration2nd);
	}

	void onBeforeFirstBit() override {
		Player::Disable();
		GUI_ZenHUD::ResetAtZenLogicFirstBit();
		TunnelManager::FinishSpeedChangeBeforeGame(); // there was no countdown to brake behind
		Logic_Playable::onBeforeFirstBit();
	}

	void onGameOnlyBitCreatorFrom1(int) override {
		turnCheckForOrigoReset(true);
		if (RestoreOrigoMode) return;
		State().Every3rdRandom = (State().Every3rdRandom + 1) % 3;
		if (State().Every3rdRandom == 2)
			lastTurn_AutoRecycled = TurnSetup::NewTurnSetup(ZELRandoms::RandomVector3(40) * State().UserTurnRate, 0);
	}

private:
	void visualEvent_Main(Reserver& reserver) {
		using enum CurveRimStripesStore::RandomMode;
		const ColorInfo& color = TunnelGFX_Extensions::ColorByIndex(TunnelGFX::Base_Colors_All, Random::Range(0, 34));
		CreateCornerRims(reserver,
						 PickRimColors(ColorsMain, color, {Anykind, SymmetricSingleLines}, {Anykind, AnySymmetric}));
	}
};

} // namespace

static const Logic::ClassEntry entry("Logic_Zen", Logic_Base::Start<ZenMode>);
