#pragma once

#include "engine/base/Curve.h"

#include <vector>

// A value that follows its input immediately, at a limited speed or exponentially. Moving away from 0 ("catch") and
// back ("release") have separate settings. Curves can shape the input's magnitude first.
class ValueFilter {
public:
	enum class ValueMoveMode { Immediate, LimitedSpeed, RushDistance };

	float catchSpeed = 0.8f, releaseSpeed = 6;
	ValueMoveMode catchMode = ValueMoveMode::Immediate, releaseMode = ValueMoveMode::Immediate;

	void AddCurve(Curve shape) { curve.push_back(std::move(shape)); }
	float FloatValue(float updateValue); // advances by this frame's delta time

private:
	void AdjustLimitedSpeed(float v, float speed);
	void AdjustRushValue(float v);

	float value = 0;
	std::vector<Curve> curve;
};

// Physical constants.
namespace PhysicsHelper {
inline constexpr float Gravity_G = 9.80665f; // m/s²
inline constexpr float Gravity_Sun = 274, Gravity_Mercury = 3.7f, Gravity_Venus = 8.87f, Gravity_Moon = 1.62f,
					   Gravity_Mars = 3.71f, Gravity_Jupiter = 24.79f, Gravity_Saturn = 10.44f, Gravity_Uranus = 8.87f,
					   Gravity_Neptune = 11.15f;
inline constexpr float Pressure_StandardAtmosphere = 1013.25f; // hPa
inline constexpr float Light_SunlightMax = 120000, Light_Sunlight = 110000, Light_Shade = 20000, Light_Overcast = 10000,
					   Light_Sunrise = 400, Light_Cloudy = 100, Light_FullMoon = 0.25f, Light_NoMoon = 0.001f; // lux
}
