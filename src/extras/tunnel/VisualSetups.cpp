#include "extras/tunnel/VisualSetups.h"

#include "core/helpers/RandomPicks.h"
#include "game/modes/Logic_Base.h"
#include "game/rims/VisualHelpers.h"
#include "math/ZELVectors.h"
#include "math/random/ZELRandoms.h"
#include "palette/CurveRimStripesStore.h"
#include "palette/TextureGenerator.h"

#include <algorithm>
#include <map>

namespace {
using ZELRandoms::RandomRange;
using Profiles = CurveRimStripesStore;
using Rims = std::vector<Vec2>; // pairs of points, one per segment; in the square -1..1 until they are scaled

struct Presets {
	std::map<VisualSetups::ColorGroups, std::vector<ColorSet>> presetGroups;

	Presets() {
		const ColorInfo& base = TextureGenerator::GetColorInfo(ColorSet::Brown);
		presetGroups[VisualSetups::ColorGroups::RedPink] = {base.me, base.triadLeft, base.triadRight};
	}
};

enum class PrepareMode { Sides, Roof, Floor };
enum class CornerCreationMode { AllSides, Top_SideBottom, SideTop_Bottom };

Rims ScaledToWorld(Rims rims) {
	VisualHelpers::ScaleRims2WorldDimension(rims);
	return rims;
}

void Append(Rims& to, const Rims& rims) { to.insert(to.end(), rims.begin(), rims.end()); }

// One band on the upper half of the right wall.
Rims createInitialRims(float minWidth) {
	RandomCurrent::generator().Range(RandomGenerator::Visual_1st, 1, 1); // the band count, which is always 1
	const float center = RandomRange(0.1f, 0.9f);
	const float maxWidth = RandomRange(minWidth, 0.9f);
	const float half = RandomRange(minWidth, maxWidth) / 2;
	const Vec2 band = VisualSetups::checkMinSizeAndFit({center + half, center - half}, minWidth);
	return {{1, band.x}, {1, band.y}};
}

// Turns bands from the right wall onto the roof or the floor, and mirrors them: twice on the walls, else once.
Rims convertRawListToRimTunnel(Rims rims, PrepareMode mode) {
	for (Vec2& p : rims) {
		if (mode == PrepareMode::Roof) p = {-p.y, p.x};
		if (mode == PrepareMode::Floor) p = {p.y, -p.x};
	}
	VisualHelpers::MirrorLeftRight(rims);
	if (mode == PrepareMode::Sides) VisualHelpers::MirrorTopBottom(rims);
	return rims;
}

// The same rims at another length, pushed outwards: further with each pass.
Rims gen2ndPass(Rims rims, int pass) {
	const float push = RandomRange(1.02f, 1.14f) * (pass == 3 ? 1.2f : pass == 2 ? 1.1f : 1);
	VisualHelpers::ScaleSegments(rims, RandomRange(0.8f, 1.2f));
	for (Vec2& p : rims) p *= push;
	return rims;
}

Rims createCenterRim(PrepareMode mode) {
	const float w = RandomRange(0.2f, 0.4f);
	if (mode == PrepareMode::Roof) return {{-w, 1}, {w, 1}};
	if (mode == PrepareMode::Floor) return {{w, -1}, {-w, -1}};
	return {{1, w}, {1, -w}, {-1, -w}, {-1, w}};
}

Rims createCornerRim(float minWidth, CornerCreationMode mode) {
	const float a = RandomRange(minWidth, 0.45f);
	const float b = RandomRange(minWidth, 0.45f);
	const Rims roofAndLowerWalls{{-1, 1}, {a - 1, 1}, {1 - a, 1}, {1, 1}, {1, b - 1}, {1, -1}, {-1, -1}, {-1, b - 1}};
	const Rims floorAndUpperWalls{{1, -1}, {1 - a, -1}, {a - 1, -1}, {-1, -1},
								  {1, 1},  {1, 1 - b},  {-1, 1 - b}, {-1, 1}};
	Rims rims;
	if (mode != CornerCreationMode::SideTop_Bottom) Append(rims, roofAndLowerWalls);
	if (mode != CornerCreationMode::Top_SideBottom) Append(rims, floorAndUpperWalls);
	return rims;
}

struct PresetBuilder {
	const std::vector<ColorSet>& colors;
	std::vector<CountedRef<VisualSetup>>& setups;

	VisualSetup& Add(Rims rims, ColorSet color, RimCurve profile) {
		const CountedRef<RimSetup> rim = RimSetup::NewRimSetup(rims);
		rim->ProcessLightingData();
		setups.push_back(VisualSetup::NewVisualSetup(rim, TextureGenerator::GetTextureByColor4Type(color, profile)));
		return *setups.back();
	}

	void generateSideRims() {
		std::vector<RimCurve> unused;
		Profiles::GetAllTypesAsList(unused);
		const RimCurve profile = Profiles::RandomTypeFromListAndRemove(unused);
		Rims rims;
		for (PrepareMode mode : {PrepareMode::Roof, PrepareMode::Floor, PrepareMode::Sides})
			Append(rims, convertRawListToRimTunnel(createInitialRims(Profiles::GetMinWidth(profile)), mode));
		rims = ScaledToWorld(rims);
		Add(rims, colors.front(), profile);
		for (size_t pass = 1; pass < colors.size(); pass++) {
			const RimCurve copyProfile = Profiles::RandomTypeFromListAndRemove(unused);
			Add(gen2ndPass(rims, int(pass)), colors[pass], copyProfile);
		}
	}

	void generateCenterRims(Logic_Base& owner) {
		const ColorSet color = RandomItemGame(colors);
		owner.randomGenerators->RangeInt1024(RandomGenerator::Visual_2nd); // unused, but part of the seeded sequence
		const RimCurve profile = Profiles::Random(Profiles::RandomMode::SymmetricSingleLines);
		Rims rims;
		for (PrepareMode mode : {PrepareMode::Sides, PrepareMode::Roof, PrepareMode::Floor})
			Append(rims, createCenterRim(mode));
		Add(ScaledToWorld(rims), color, profile);
	}

	// An asymmetric profile needs its mirror image on the other half of the corners.
	void generateCornerRims() {
		using enum RimCurve;
		const RimCurve profile = RandomItemGame<RimCurve>({Thick, Thick2, Thick3, Wall1, Wall2});
		const ColorSet color = RandomItemGame(colors);
		const auto corners = [minWidth = Profiles::GetMinWidth(profile)](CornerCreationMode mode) {
			return ScaledToWorld(createCornerRim(minWidth, mode));
		};
		if (Profiles::IsSymmetric(profile)) {
			Add(corners(CornerCreationMode::AllSides), color, profile);
			return;
		}
		Add(corners(CornerCreationMode::SideTop_Bottom), color, profile);
		const ColorSet secondColor = RandomItemGame(colors);
		Add(corners(CornerCreationMode::Top_SideBottom), secondColor, Profiles::GetFlippedType(profile));
	}

	void generateCircularTube() {
		constexpr int SEGMENTS = 16;
		constexpr float RADIUS = 2, STEP = 360.0f / SEGMENTS;
		const ColorSet color = RandomItemGame(colors);
		const RimCurve profile = RandomItemGame<RimCurve>({RimCurve::CenterLaser, RimCurve::Thick});
		Rims rims;
		for (int i = 0; i < SEGMENTS; i++)
			for (float end : {-0.5f, 0.5f})
				rims.push_back(ZELVectors::AngleToVectorXY((float(i) + end) * STEP) * RADIUS);
		Add(ScaledToWorld(rims), color, profile).globalBrightness = 0.2f;
	}
};
} // namespace

void VisualSetups::Warmup() { PerApp<Presets>(); }

void VisualSetups::CreatePreset(Logic_Base& owner, std::vector<CountedRef<VisualSetup>>& finalVisualList,
								ColorGroups cg) {
	finalVisualList.clear();
	PresetBuilder builder{PerApp<Presets>().presetGroups.at(cg), finalVisualList};
	builder.generateSideRims();
	builder.generateCenterRims(owner);
	builder.generateCornerRims();
	builder.generateCircularTube();
}

Vec2 VisualSetups::checkMinSizeAndFit(Vec2 band, float minWidth) {
	const float width = std::min(std::max(band.x - band.y, minWidth), 1.0f);
	const float bottom = Clamp((band.x + band.y - width) / 2, 0, 1 - width);
	return {bottom + width, bottom};
}
