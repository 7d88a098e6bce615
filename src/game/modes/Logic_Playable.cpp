#include "game/modes/Logic_Playable.h"

#include "game/modes/patterns/EnemyPatterns.h"
#include "game/modes/patterns/ItemPatterns.h"
#include "game/modes/patterns/WallPatterns.h"
#include "game/player/Player.h"
#include "game/rims/TunnelGFX_Generators.h"
#include "game/tunnel/WorldCreator.h"
#include "visuals/world/SkyboxCreator.h"

#include <cmath>

using namespace Patterns;
using enum RandomGenerator;

// The menu builds the skybox on its third bit, and the player may have left it earlier.
void Logic_Playable::onBeforeFirstBit() { SkyboxCreator::CreateBox(); }

void Logic_Playable::processEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit&) {
	if (eve == Lerper::LerperEvent::Series_Ended && eventLerper.lerperType == Lerper::LerperType::Player)
		Player::Disable();
}

// --- Obstacles

double Logic_Playable::GroupLength() const {
	return WorldCreator::DefaultBitLength() * float(LevelSettings.rhythmBase);
}

int Logic_Playable::ObstacleCount(float speed, float spacingSeconds) const {
	constexpr double MIN_SPACING_METERS = 2.2;
	// Clamp before converting: the quotient is infinite at speed 0.
	const double wanted = std::nearbyint(GroupLength() / (speed * spacingSeconds));
	return std::max(2, ToInt(std::min(wanted, GroupLength() / MIN_SPACING_METERS)));
}

Creator Logic_Playable::NewSeries(int count, float shift) {
	Creator creator = Creator::NewCount(this, GroupLength(), count);
	creator.halfZMoveOffset01 = shift;
	return creator;
}

void Logic_Playable::StartSeries(Pattern pattern, int count, float shift) {
	levelCreators_Recycle.NewSimple(pattern, NewSeries(count, shift));
}

void Logic_Playable::StartItemSeries(Creator::BonusGroup group, int percent, int count, float shift) {
	Creator creator = NewSeries(count, shift);
	creator.SetItemGroup(group);
	creator.SetProbability(percent);
	levelCreators_Recycle.NewSimple(onItem_Bonus, creator);
}

void Logic_Playable::SeparateItemStreams() {
	randomGenerators->InitSeed(Item_1st, int(randomGenerators->nextUInt32(Item_1st)));
}

void Logic_Playable::createStaticOrMovingWalls(float difficulty01, int count, float shift) {
	if (randomGenerators->Probability(Walls_1st, Lerp(0.0f, 80.0f, difficulty01)))
		StartSeries(onWall_SimpleSquare_PingPong, count, shift);
	else if (randomGenerators->Bool(Walls_2nd, 50))
		StartSeries(onWall_SimpleSquare_LerpInv, count, shift);
	else
		StartSeries(onWall_SimpleSquare_Lerp, count, shift);
}

void Logic_Playable::createLaserPorts(float difficulty01, int count, float shift) {
	Creator creator = NewSeries(count, shift);
	creator.CreateBonusGroup();
	const bool moves = randomGenerators->Probability(Walls_1st, Lerp(20.0f, 60.0f, difficulty01));
	levelCreators_Recycle.NewSimple(moves ? onLaserPort_PingPong : onLaserPort_Lerp, creator);
}

// --- Rims

void Logic_Playable::CreateCornerRims(Reserver& reserver, TunnelGFX::Config config) {
	config.SetRimWidth(0.4f, 1.4f);
	TunnelGFX_Corners::CreateCorners_A(visualComposite_Recycle, reserver, config);
}
