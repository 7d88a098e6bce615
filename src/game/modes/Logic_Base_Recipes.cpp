#include "core/runtime/DeviceInfo.h"
#include "game/modes/Logic_Base.h"
#include "game/rims/TunnelGFX_Generators.h"
#include "palette/CurveRimStripesStore.h"
#include "palette/TextureGenerator.h"

using RandomMode = CurveRimStripesStore::RandomMode;

void Logic_Base::DecorateWithTwins(Reserver& reserver, const Recipe& recipe) {
	// The harmonious colors are drawn even when they are not used, to keep the seeded sequence in step.
	const auto color = [&](ColorSet harmonious) {
		return recipe.inHarmony ? harmonious : TextureGenerator::debugGetRandomColor();
	};
	const ColorInfo& base = TunnelGFX_Extensions::RandomColor(recipe.baseColors);
	const ColorSet me = color(base.me);
	const RimCurve main1 = CurveRimStripesStore::Random(RandomMode::SymmetricSingleLines);
	const ColorSet neighbor = color(base.RandomNeighbor());
	const RimCurve main2 = CurveRimStripesStore::Random(RandomMode::SymmetricSingleLines);
	recipe.colors.SetPair(TunnelGFX::ColorGroup::Main, me, main1, neighbor, main2);
	const ColorSet opposite = color(base.opposite);
	const RimCurve sec1 = CurveRimStripesStore::Random(RandomMode::AnySymmetric);
	const ColorSet triad = color(base.RandomTriad());
	const RimCurve sec2 = CurveRimStripesStore::Random(RandomMode::AnySymmetric);
	recipe.colors.SetPair(TunnelGFX::ColorGroup::Sec, opposite, sec1, triad, sec2);

	auto config = TunnelGFX::Config::GetDefaultRimVisuals(*randomGenerators, recipe.colors);
	config.SetRimWidth(recipe.rimWidth, recipe.extraWidth);
	config.SetDepth(recipe.depthOffset);
	recipe.create(visualComposite_Recycle, reserver, config);
	config.usedColorGroup = TunnelGFX::ColorGroup::Sec;
	TunnelGFX_Duplicate::SpiralEffect(reserver, config);
	reserver.SetGlobalBrightness(recipe.brightness);
}

void Logic_Base::visualEvent_Decoration(Reserver& reserver) {
	DecorateWithTwins(reserver, {ColorsDecoration1, TunnelGFX::Base_Colors_Blue, false, 0.4f, 4, 3,
								 TunnelGFX_Spiral::CreateSpiral, 0.7f});
}

void Logic_Base::visualEvent_Decoration2nd(Reserver& reserver) {
	if (!DeviceInfo::isHighQualityTunnel()) return;
	DecorateWithTwins(reserver, {ColorsDecoration2, TunnelGFX::Base_Colors_Lime, true, 0.4f, 1.2f, 4,
								 TunnelGFX_Centers::CreateSides, 0.5f});
}
