#include "core/runtime/DeviceInfo.h"
#include "game/modes/Logic_Base.h"
#include "game/rims/TunnelGFX_Generators.h"
#include "palette/TextureGenerator.h"

TunnelGFX::Config Logic_Base::PickRimColors(TunnelGFX::ColorStore& store, const ColorInfo& color, Falloffs main,
											Falloffs sec, bool inHarmony) {
	// The harmonious colors are drawn even when they are not used, to keep the seeded sequence in step.
	const auto choose = [=](ColorSet harmonious) {
		return inHarmony ? harmonious : TextureGenerator::debugGetRandomColor();
	};
	// One statement per draw: the evaluation order of function arguments is unspecified.
	const ColorSet own = choose(color.me);
	const RimCurve mainFirst = CurveRimStripesStore::Random(main.first);
	const ColorSet neighbor = choose(color.RandomNeighbor());
	const RimCurve mainSecond = CurveRimStripesStore::Random(main.second);
	store.SetPair(TunnelGFX::ColorGroup::Main, own, mainFirst, neighbor, mainSecond);

	const ColorSet opposite = choose(color.opposite);
	const RimCurve secFirst = CurveRimStripesStore::Random(sec.first);
	const ColorSet triad = choose(color.RandomTriad());
	const RimCurve secSecond = CurveRimStripesStore::Random(sec.second);
	store.SetPair(TunnelGFX::ColorGroup::Sec, opposite, secFirst, triad, secSecond);
	return TunnelGFX::Config::GetDefaultRimVisuals(*randomGenerators, store);
}

void Logic_Base::DecorateWithTwins(Reserver& reserver, const Recipe& recipe) {
	using enum CurveRimStripesStore::RandomMode;
	const ColorInfo& color = TunnelGFX_Extensions::RandomColor(recipe.baseColors);
	TunnelGFX::Config config = PickRimColors(recipe.colors, color, {SymmetricSingleLines, SymmetricSingleLines},
											 {AnySymmetric, AnySymmetric}, recipe.inHarmony);
	config.SetRimWidth(recipe.rimWidth, recipe.extraWidth);
	config.SetDepth(recipe.depthOffset);
	recipe.create(visualComposite_Recycle, reserver, config);
	config.usedColorGroup = TunnelGFX::ColorGroup::Sec;
	TunnelGFX_Duplicate::SpiralEffect(reserver, config);
	reserver.SetGlobalBrightness(recipe.brightness);
}

void Logic_Base::visualEvent_Decoration(Reserver& reserver) {
	DecorateWithTwins(reserver, {.colors = ColorsDecoration1,
								 .baseColors = TunnelGFX::Base_Colors_Blue,
								 .inHarmony = false,
								 .rimWidth = 0.4f,
								 .extraWidth = 4,
								 .depthOffset = 3,
								 .create = TunnelGFX_Spiral::CreateSpiral,
								 .brightness = 0.7f});
}

void Logic_Base::visualEvent_Decoration2nd(Reserver& reserver) {
	if (!DeviceInfo::isHighQualityTunnel()) return;
	DecorateWithTwins(reserver, {.colors = ColorsDecoration2,
								 .baseColors = TunnelGFX::Base_Colors_Lime,
								 .rimWidth = 0.4f,
								 .extraWidth = 1.2f,
								 .depthOffset = 4,
								 .create = TunnelGFX_Centers::CreateSides,
								 .brightness = 0.5f});
}
