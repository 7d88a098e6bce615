// Seven complete modes that no level names. A row of the level table gets one by giving its name as `className`.
#include "extras/modes/StageLogic.h"
#include "extras/modes/patterns/TriangleWalls.h"
#include "game/modes/patterns/BossPatterns.h"
#include "game/modes/patterns/EnemyPatterns.h"
#include "game/modes/patterns/ItemPatterns.h"
#include "game/modes/patterns/WallPatterns.h"
#include "game/rims/TunnelGFX_Generators.h"

namespace {

using namespace Patterns;
using namespace TunnelGFX_Centers;
using TunnelGFX_Corners::CreateCorners_A;
using enum StageRules::Density;
using enum TunnelGFX::ColorGroup;
using Opening = StageRules::Opening;
using Palette = StageRules::Palette;
using Falloff = CurveRimStripesStore::RandomMode;

// A spiraling copy of the rim that is listed before it.
void SpiralEffect(VisualComposite&, Reserver& reserver, const TunnelGFX::Config& config) {
	TunnelGFX_Duplicate::SpiralEffect(reserver, config);
}

constexpr std::initializer_list<Pattern> ANY_BOSS = {onBoss_Block1, onBoss_Door1, onBoss_HexagonWall1};

// Nothing but credits, faster with every block.
constexpr StageRules Logic_Level_1{
	.newSeriesAfterBitCount = 4,
	.density = ThreePerBlock,
	.opening = Opening::SpeedStep,
	.series = {{onItem_Credit}},
	.rimEveryBits = 2,
	.palette = Palette::Unchanged,
	.rims = {{CreateCorners_A}},
};

// One honeycomb after another, each closing the whole tunnel.
constexpr StageRules Logic_Level_2{
	.newSeriesAfterBitCount = 4,
	.density = OnePer20Meters,
	.series = {{onHexagonWallArray}},
	.bosses = {onBoss_test_level2},
	.rimEveryBits = 2,
	.palette = Palette::LimeByGameStream,
	.rims = {{CreateTopBottom}, {CreateSides}},
};

constexpr StageRules Logic_ShootingRange{
	.density = OnePerSecond,
	.series = {{onTriangleLooper_WithTurret}, {onItem_Bonus, 0.5f}},
	.bosses = ANY_BOSS,
	.mainFalloff = Falloff::SymmetricSingleLines,
	.rims = {{CreateSides, Sec, 0.8f, 1.2f}, {SpiralEffect, Main, 0.4f, 4}},
};

constexpr StageRules Logic_SpeedWalls{
	.rhythmBase = 4,
	.density = OnePerSecond,
	.opening = Opening::WallsOrLasers,
	.series = {{onItem_Bonus}},
	.bosses = {onBoss_Goal},
	.palette = Palette::Unrelated,
	.mainFalloff = Falloff::SymmetricSingleLines,
	.rims = {{CreateTopBottom}, {CreateSides, Sec, 0.8f, 1.2f}},
	.hasDecoration = true,
};

constexpr StageRules Logic_Teeth{
	.density = ByDifficulty,
	.series = {{.pattern = onTriangleWallStrip, .hasRandomPositionOffset = true}, {onItem_Bonus, 0.5f}},
	.bosses = ANY_BOSS,
	.rims = {{CreateSides, Sec, 0.8f, 1.2f},
			 {TunnelGFX_Horizon::_eventTunnel_4_Horizon, Main, 0.8f, 1.4f},
			 {TunnelGFX_Plasma::_eventTunnel_5_Plasma, Main, 0.4f, 1.2f},
			 {SpiralEffect, Sec, 0.4f, 4}},
};

constexpr StageRules Logic_Flyers{
	.density = ByDifficulty,
	.series = {{onWall_RollerPlate}, {onTarget_Practice, 0.25f}, {onItem_Bonus, 0.5f}},
	.bosses = ANY_BOSS,
	.rims = {{CreateTopBottom}, {CreateCorners_A, Main, 0.4f, 1.4f}, {TunnelGFX_Spiral::CreateSpiral, Sec, 0.4f, 4}},
};

// Despite its name, it ends at a boss like the others.
constexpr StageRules Logic_InfiniteRun{
	.density = OnePer20Meters,
	.series = {{onWall_SimpleSquare_PingPong}, {onItem_Bonus, 0.5f}},
	.bosses = ANY_BOSS,
	.mainFalloff = Falloff::SymmetricSingleLines,
	.rims = {{CreateSides, Sec, 0.8f, 1.2f}, {SpiralEffect, Main, 0.4f, 4}},
};

template<const StageRules& rules> std::shared_ptr<Logic_Base> onActivate(const Logic::ActivationSettings& useSettings) {
	const auto mode = std::make_shared<StageLogic>(rules);
	mode->InitAndActivate(useSettings);
	return mode;
}

const Logic::ClassEntry entries[] = {
	{"Logic_Level_1", onActivate<Logic_Level_1>},
	{"Logic_Level_2", onActivate<Logic_Level_2>},
	{"Logic_ShootingRange", onActivate<Logic_ShootingRange>},
	{"Logic_SpeedWalls", onActivate<Logic_SpeedWalls>},
	{"Logic_Teeth", onActivate<Logic_Teeth>},
	{"Logic_Flyers", onActivate<Logic_Flyers>},
	{"Logic_InfiniteRun", onActivate<Logic_InfiniteRun>},
};

} // namespace
