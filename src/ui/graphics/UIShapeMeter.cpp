// UIShapeSolid as the HUD's distance meter: a small tunnel in perspective whose rings stream outwards as the player
// advances, and a locator whose two lines close in towards the end of the level.
#include "ui/graphics/UIShapeSolid.h"

#include "engine/base/PerApp.h"
#include "math/ExtensionsIntFloatDouble.h"

#include <array>
#include <optional>

namespace {

constexpr float meterOneRoundPerMetersTraveled = 35; // meters per unit of ring phase
constexpr float MeterMaxSpeed = meterOneRoundPerMetersTraveled * 0.1f;

using Frame = std::array<Vec2, 4>; // top left, bottom left, bottom right, top right; drawn open at the top

// All meters draw in the box of the first one that was built, so that they line up.
struct MeterBox {
	std::optional<OOBB_2D_Thin> meterOOBB;
};

const OOBB_2D_Thin& initMeter(const OOBB_2D_Thin& stripOOBB) {
	std::optional<OOBB_2D_Thin>& box = PerApp<MeterBox>().meterOOBB;
	if (!box) box = stripOOBB;
	return *box;
}

Frame FrameBetween(Vec2 min, Vec2 max) { return {Vec2{min.x, max.y}, min, Vec2{max.x, min.y}, max}; }

Frame calcMeterCenter(const OOBB_2D_Thin& box) {
	// Fractions of the box.
	constexpr float meterAreaWidth = 0.534f;
	constexpr float meterAreaTop = 0.112f, meterAreaBot = 0.331f;
	constexpr float margin = (1 - meterAreaWidth) / 2;
	return FrameBetween({Lerp(box.Min.x, box.Max.x, margin), Lerp(box.Min.y, box.Max.y, meterAreaBot)},
						{Lerp(box.Min.x, box.Max.x, 1 - margin), Lerp(box.Max.y, box.Min.y, meterAreaTop)});
}

} // namespace

void UIShapeSolid::SetNewPos(double currentRealAbsoluteMeters, double totalLengthOfTheTunnel) {
	const double meters = currentRealAbsoluteMeters;
	if (totalLengthOfTheTunnel != 0) meterCurrentLerpPosition = Clamp01(float(meters / totalLengthOfTheTunnel));
	if (meters == currentSummedMeters) return;
	currentSummedMeters = std::min(meters - storedSpeedLimitedDistanceDrift, currentSummedMeters + MeterMaxSpeed);
	storedSpeedLimitedDistanceDrift = meters - currentSummedMeters;
	DirtyVertices();
}

void UIShapeSolid::ResetMeter() {
	currentSummedMeters = -0.0001; // so that position 0 counts as a change
	storedSpeedLimitedDistanceDrift = 0;
}

void UIShapeSolid::ResetRedLinePos() {
	meterCurrentLerpPosition = 0;
	currentSummedMeters = 0;
	storedSpeedLimitedDistanceDrift = 0;
	DirtyVertices();
}

// `vidPow` multiplies the graphic's own line settings.
void UIShapeSolid::drawNow(std::span<const Vec2> strip, LineScales vidPow) {
	const auto [width, fringe, brightness] = vidPow;
	rebuildLine(strip, {width * lineWidth, fringe * lineAntialiasWidth, brightness * linePower}, true);
	if (linePower > 0 && lineGlowPower > 0)
		rebuildLine(strip, {GLOW_CORE_WIDTH, fringe * lineGlowWidth, brightness * lineGlowPower}, true);
}

void UIShapeSolid::doTunnelMeterEffect() {
	constexpr LineScales meterEdgeLinePower{1, 1.4f, 0.6f};
	constexpr LineScales meterDiagonalPower{1, 1, 0.35f};
	constexpr LineScales meterMovingLinesPower{0.9f, 1, 0.8f};
	constexpr float meterPerspLocations[] = {0, 0.3f, 0.7f, 1};
	constexpr float RING_SPACING = 0.32f, RING_PERIOD = 0.96f;

	box_ = initMeter(box_);
	const Frame inner = calcMeterCenter(box_);
	const Frame outer = FrameBetween(box_.Min, box_.Max);
	drawNow(inner, meterEdgeLinePower);
	drawNow(outer, meterEdgeLinePower);

	// The end of one side is the start of the next, so only the last side draws a line at its end.
	for (const float along : meterPerspLocations)
		for (int side = along == 1 ? 2 : 0; side <= 2; side++)
			drawNow(std::array{Lerp(outer[side], outer[side + 1], along), Lerp(inner[side], inner[side + 1], along)},
					meterDiagonalPower);

	const float phase = ZELMathf::Mod(float(currentSummedMeters) / meterOneRoundPerMetersTraveled, RING_PERIOD);
	for (float depth = phase - 1; depth <= phase + 1; depth += RING_SPACING) {
		const float outwards = ExtensionsIntFloatDouble::Gamma(depth, 0.5f); // nearer rings move faster
		if (outwards <= 0.03f || outwards >= 0.97f) continue;
		Frame ring;
		for (size_t i = 0; i < ring.size(); i++) ring[i] = Lerp(inner[i], outer[i], outwards);
		drawNow(ring, meterMovingLinesPower);
	}
}

void UIShapeSolid::doTunnelDistanceLeftEffect() {
	constexpr LineScales UNSCALED{1, 1, 1};
	box_ = initMeter(box_);
	const Frame outer = FrameBetween(box_.Min, box_.Max);
	if (meterCurrentLerpPosition >= 1) { // arrived: a cross
		drawNow(std::array{outer[0], outer[2]}, UNSCALED);
		drawNow(std::array{outer[1], outer[3]}, UNSCALED);
		return;
	}
	for (const float edge : {box_.Min.x, box_.Max.x}) {
		const float x = Lerp(edge, box_.Center().x, meterCurrentLerpPosition);
		drawNow(std::array{Vec2{x, box_.Max.y}, Vec2{x, box_.Min.y}}, UNSCALED);
	}
}
