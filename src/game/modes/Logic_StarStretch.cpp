#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/startup/LogoController.h"
#include "game/startup/VireZazivuzi.h"
#include "game/tunnel/TunnelManager.h"
#include "math/ZELVectors.h"
#include "math/random/ZELRandoms.h"
#include "palette/TextureGenerator.h"

namespace {

// Star streaks, shown while the intro fades into the main menu.
class Logic_StarStretch : public Logic_Base {
protected:
	void InitAndPrepare() override {
		randomGenerators->InitSeedToRandom();
		lastTurn_AutoRecycled = TurnSetup::NewTurn_Straight(35);
		CreateStars();
	}

	void onBeforeFirstBit() override {
		TunnelManager::SetNewSpeedByPreset2(200, TunnelManager::StarStretch);
		Player::Disable();
	}

	CountedRef<BitSetup> onRequestBit_Shared() override {
		if (bitsWithFirstStars_ > 0)
			bitsWithFirstStars_--;
		else
			CreateStars();
		visualSetups = {stars_};
		LogoController::HideLogo();
		LogoController::DoFadeOutNow();
		VireZazivuzi::DoAnimateOutNow();
		const CountedRef<BitSetup> bit = MakeBit(BitType::Turn);
		if (LogoController::HasFinished() && VireZazivuzi::HasFinished()) Logic::SwitchLogic("mainmenu");
		return bit;
	}

private:
	void CreateStars() {
		std::vector<Vec2> rim = generateCircularRim(4);
		const ZelTexture starTexture = TextureGenerator::GetTextureByColor4Type(ColorSet::Gray, LightningCurve::Star1);
		stars_ = VisualSetup::NewVisualSetup(RimSetup::NewRimSetup(rim), starTexture);
	}

	// Short arcs around the path, each at a random radius.
	static std::vector<Vec2> generateCircularRim(int divCount) {
		std::vector<Vec2> points;
		float angle = ZELRandoms::RandomAngle360();
		for (int i = 0; i < divCount; i++) {
			const float distance = ZELRandoms::RandomRange(1.0f, 5.0f);
			points.push_back(ZELVectors::AngleToVectorXY(angle - 5) * distance);
			points.push_back(ZELVectors::AngleToVectorXY(angle + 5) * distance);
			angle += 360 / float(divCount);
		}
		return points;
	}

	CountedRef<VisualSetup> stars_;
	int bitsWithFirstStars_ = 5;
};

} // namespace

static const Logic::ClassEntry entry("Logic_StarStretch", Logic_Base::Start<Logic_StarStretch>);
