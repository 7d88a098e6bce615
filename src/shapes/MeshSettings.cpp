#include "shapes/MeshSettings.h"

#include <algorithm>
#include <cmath>
#include <iterator>

MeshSettings& MeshSettings::SetExtrusion(float depth, float bevelThickness, ExtrusionMode mode, BevelTiltAngle angle) {
	thicknessBevel = bevelThickness;
	bevelAngle = angle;
	extrusionDepth =
		mode == ExtrusionMode::MaxDepthBevelIncluded ? std::max(0.1f, depth - 2 * CalcBevelZShift()) : depth;
	return *this;
}

float MeshSettings::CalcBevelZShift() const {
	constexpr float tangents[] = {1, 0.4142135f, 0.5f, 2, 3, 4.5107083f};
	const size_t angle = size_t(bevelAngle);
	return thicknessBevel * (angle < std::size(tangents) ? tangents[angle] : 1);
}

uint32_t MeshSettings::CalcUniqueID() const {
	const auto part = [](float value, float weight) { return uint32_t(ToInt(std::floor(value * weight))); };
	return part(effectAngle, 10) + part(holeSizing.x, 79.5f) + part(holeSizing.y, 111.3f) + part(dim.x, 79.5f) +
		   part(dim.y, 111.3f) + part(extrusionDepth, 100) + 52215;
}
