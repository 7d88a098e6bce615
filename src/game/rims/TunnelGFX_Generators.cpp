/*
 * Builds complete rims for a stream in a fixed sequence: draw the random widths, fill slots into
 * `currentRims`, scale the points to world dimensions, mirror them if only one half was filled,
 * and hand them to `AddRim`, which stores the new setup in the stream. The plane generators share
 * this path but reserve no slots. The duplicating functions start from existing points instead and
 * skip the filling and scaling.
 */
#include "game/rims/TunnelGFX_Generators.h"

#include "engine/base/Random.h"
#include "game/rims/VisualHelpers.h"
#include "math/ZELMatrix.h"
#include "math/random/RandomStates.h"
#include "palette/CurveRimStripesStore.h"
#include "palette/TextureGenerator.h"

using TunnelGFX::Config;
using Effect = RimSetup::RimEffectType;
using Range = SlotReserver::HelperRangeMode;
using SlotType = SlotReserver::SlotType;

namespace {

SlotReserver::Indexer SlotOf(const Reserver& stepper, const Config& config, SlotType type = SlotType::Rim) {
	// The arc stays 0 because `Filler` sets it for each slot. Taking the type from the stream
	// makes the global check compare against streams of that same type.
	return {.depth = config.GetDepth(), .resType = stepper.myType(), .genType = type};
}

// Never narrower than the minimum width of the falloff profile.
float RandomWidth(const Config& config) {
	const RimCurve falloff = config.Colors.GetColorPair(config.usedColorGroup).mainFalloff;
	return config.RandomRimWidth(CurveRimStripesStore::GetMinWidth(falloff));
}

void FillRanges(const VisualComposite& composite, Reserver& stepper, const Config& config, float width,
				std::initializer_list<Range> ranges) {
	for (const Range range : ranges)
		TunnelGFX::Filler(composite, stepper, SlotOf(stepper, config), width, SlotReserver::RangeHelper(range));
	// Scaling comes once, after all ranges are filled, because it multiplies every point in the
	// list; inside the loop it would scale the earlier ranges again.
	VisualHelpers::ScaleRims2WorldDimension(stepper.currentRims);
}

// Creates a rim from the points and clears the list.
VisualSetup& AddRim(Reserver& stepper, std::vector<Vec2>& rims, const ZelTexture& texture, const ZelTexture& texture2,
					Effect effect = Effect::None, float power = 0) {
	const CountedRef<RimSetup> rim = RimSetup::NewRimSetup(rims);
	rim->SetEffectTransform(effect, power);
	// The stream's list holds a reference to the setup, so callers can go on adjusting the
	// returned object, as `AddPlane` does with the material.
	return *stepper.setups.emplace_back(VisualSetup::NewVisualSetup(rim, texture, texture2));
}

VisualSetup& AddRim(Reserver& stepper, const Config& config, Effect effect = Effect::None, float power = 0) {
	return AddRim(stepper, stepper.currentRims, config.Colors.GetTexture1(config.usedColorGroup),
				  config.Colors.GetTexture2(config.usedColorGroup), effect, power);
}

void AddPlane(Reserver& stepper, std::vector<Vec2>& rims, const ZelTexture& texture, Effect effect, float power) {
	// The material is set last because `NewVisualSetup` resets it to `Rim`. That function also
	// replaces an invalid second texture with black.
	AddRim(stepper, rims, texture, ZelTexture::Null(), effect, power).materialType = KeshMaterialType::InfinitePlane;
}

// Puts both planes into a single rim. It takes its texture from the `Sec` color group whatever
// `usedColorGroup` says, and `depth` replaces the configured one.
void AddPlanesAboveAndBelow(Reserver& stepper, const Config& config, int depth, float width, float power) {
	SlotReserver::Indexer slot = SlotOf(stepper, config, SlotType::Plane);
	slot.depth = depth;
	for (const auto side : {SlotReserver::CustomMode::Plane_Top, SlotReserver::CustomMode::Plane_Bot})
		TunnelGFX::Filler(stepper, slot, width, SlotReserver::HalfCircleRange, side);
	VisualHelpers::ScaleRims2WorldDimension(stepper.currentRims);
	AddPlane(stepper, stepper.currentRims, config.Colors.GetTexture1(TunnelGFX::ColorGroup::Sec), Effect::Width, power);
}

// The points are not scaled to world dimensions here, so they must arrive that way. Each segment
// grows or shrinks by up to 10 percent about its midpoint.
void AddWavyClone(Reserver& stepper, std::vector<Vec2>& copy, float power) {
	VisualHelpers::ScaleSegments(copy, Random::Range(0.9f, 1.1f));
	const ZelTexture texture =
		TextureGenerator::GetTextureByColor4Type(TextureGenerator::debugGetRandomColor(), RimCurve::Thick);
	AddPlane(stepper, copy, texture, Effect::Width, power);
}

} // namespace

void TunnelGFX_Corners::CreateCorners_A(VisualComposite& composite, Reserver& stepper, const Config& config) {
	// The width is drawn once, so all four corners match. Each range holds two arcs, one on either
	// side of the corner, which gives at most eight segments.
	FillRanges(composite, stepper, config, RandomWidth(config),
			   {Range::Corner_LB, Range::Corner_LT, Range::Corner_RT, Range::Corner_RB});
	AddRim(stepper, config);
}

void TunnelGFX_Centers::CreateTopBottom(VisualComposite& composite, Reserver& stepper, const Config& config) {
	// A middle slot covers only a fifth of its wall, so the width is multiplied by 2.5: a drawn
	// 0.8 becomes 2.
	FillRanges(composite, stepper, config, SlotReserver::TangentScaler * RandomWidth(config),
			   {Range::Center_Top, Range::Center_Bot});
	AddRim(stepper, config);
}

void TunnelGFX_Centers::CreateSides(VisualComposite& composite, Reserver& stepper, const Config& config) {
	// The width must be drawn before the discarded number below; swapping the two would change the
	// width that a given seed yields.
	const float width = SlotReserver::TangentScaler * RandomWidth(config);
	config.generators->RangeInt1024(RandomGenerator::Visual_2nd); // unused, but keeps the seeded sequence in step
	FillRanges(composite, stepper, config, width, {Range::Center_Left});
	// Only the left slot was tested and reserved. The right segment is its mirror image and marks
	// no slot.
	VisualHelpers::MirrorLeftRight(stepper.currentRims);
	AddRim(stepper, config);
}

void TunnelGFX_Sides::CreateAllSidesFull(VisualComposite& composite, Reserver& stepper, const Config& config) {
	const float width = SlotReserver::TangentScaler * RandomWidth(config);
	// Applied before scaling, so it is relative to the unit square: at most a tenth of the wall's
	// height of 2, up or down.
	const float shift = Random::Range(-0.2f, 0.2f);
	// Arcs -9 to -1 leave out the middle slots at the top (0) and bottom (-10), which would
	// otherwise be doubled by the mirroring. The callback shifts just the left wall, arcs -7 to
	// -3, and the mirroring carries the shift over to the right wall.
	TunnelGFX::Filler(composite, stepper, SlotOf(stepper, config), width, SlotReserver::LeftFullSectorRange,
					  [shift](const SlotReserver::Indexer& slot, Vec2 p) {
						  return SlotReserver::IsLeftSide(slot.Arc()) ? Vec2{p.x, p.y + shift} : p;
					  });
	VisualHelpers::ScaleRims2WorldDimension(stepper.currentRims);
	VisualHelpers::MirrorLeftRight(stepper.currentRims);
	AddRim(stepper, config).globalBrightness = 0.8f;
}

void TunnelGFX_Spiral::CreateSpiral(VisualComposite& composite, Reserver& stepper, const Config& config) {
	const float width = RandomWidth(config);
	// Drawn once outside the loop, so that all segments turn together and their spacing stays
	// even.
	const Vec2 turn = ZELMatrix::Create2DMatrix(Random::Range(-1.0f, 1.0f));
	// Taking every second arc, -10, -8 and so on up to 8, gives up to ten chords with gaps between
	// them. The range {arc, arc} fills a single slot.
	for (int arc = SlotReserver::FullCircleRange.x; arc <= SlotReserver::FullCircleRange.y; arc += 2)
		TunnelGFX::Filler(composite, stepper, SlotOf(stepper, config, SlotType::Radial), width, {arc, arc},
						  [turn](const SlotReserver::Indexer&, Vec2 p) { return ZELMatrix::Rotate2D(turn, p); });
	VisualHelpers::ScaleRims2WorldDimension(stepper.currentRims);
	AddRim(stepper, config, Effect::Splines, 1);
}

void TunnelGFX_Horizon::_eventTunnel_4_Horizon(VisualComposite&, Reserver& stepper, const Config& config) {
	// Plane slots are 1.5 apart before x is doubled. A width of 0.9 covers 1.35 of that and leaves
	// a gap, while a width above 1 makes neighbors overlap.
	AddPlanesAboveAndBelow(stepper, config, config.GetDepth(), config.RandomRim(0.9f, 1.9f, 1), 0.23f);
}

void TunnelGFX_Plasma::_eventTunnel_5_Plasma(VisualComposite&, Reserver& stepper, const Config& config) {
	// The factor 0.5 brings the width to between 0.35 and 0.7, so gaps always remain between the
	// segments. Depth 5 puts the planes at 5/3 of the distance to the wall.
	AddPlanesAboveAndBelow(stepper, config, SlotReserver::InfinityPlaneDepth, config.RandomRim(0.7f, 1.4f, 0.5f),
						   0.25f);
}

void TunnelGFX_Duplicate::SpiralEffect(Reserver& stepper, const Config& config) {
	// Works on a local copy, so turning the points leaves the source list as it was. A rim must
	// have been created before.
	std::vector<Vec2> rims = EdgeMesh::tempPreviousCreatedRims();
	const Vec2 turn = ZELMatrix::Create2DMatrix(45);
	// Turns the points about the path and moves them 2 percent outwards.
	for (Vec2& p : rims) p = ZELMatrix::Rotate2D(turn, p) * 1.02f;
	config.generators->RangeInt1024(RandomGenerator::Visual_2nd); // unused, but keeps the seeded sequence in step
	const ColorSet color = TextureGenerator::debugGetRandomColor();
	const RimCurve falloff = CurveRimStripesStore::Random(CurveRimStripesStore::RandomMode::AnySymmetric);
	AddPlane(stepper, rims, TextureGenerator::GetTextureByColor4Type(color, falloff), Effect::Splines, 1);
}

void TunnelGFX_Duplicate::Duplicate2WavyEffect(Reserver& stepper, const Config& config) {
	std::vector<Vec2> rims = EdgeMesh::tempPreviousCreatedRims();
	// The factor changes only the segments' lengths, from 0.58 to 1.22 times the original; their
	// midpoints stay in place.
	VisualHelpers::ScaleSegments(rims, Random::Range(0.58f, 1.22f));
	AddPlane(stepper, rims, config.Colors.GetTexture1(config.usedColorGroup), Effect::None, 0);
}

// `copy` is taken by value, so the rescaling does not reach the caller's list. The plasma variant
// differs only in its stronger effect.
void TunnelGFX_Duplicate::_clone_4_horizon(Reserver& stepper, std::vector<Vec2> copy) {
	AddWavyClone(stepper, copy, 0.15f);
}

void TunnelGFX_Duplicate::_clone_5_plasma(Reserver& stepper, std::vector<Vec2> copy) {
	AddWavyClone(stepper, copy, 0.32f);
}
