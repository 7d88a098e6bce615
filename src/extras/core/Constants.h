// Named constants that the game has no use for.
#pragma once

namespace HelperFuncs {
inline constexpr int noInputID = -100; // the finger ID of a button that isn't pressed
inline constexpr float FrameLengthInSeconds = 1 / 60.0f;
} // namespace HelperFuncs

namespace PhysicsHelper {
inline constexpr float Gravity_G = 9.80665f; // m/s²
inline constexpr float Gravity_Sun = 274, Gravity_Mercury = 3.7f, Gravity_Venus = 8.87f, Gravity_Moon = 1.62f,
					   Gravity_Mars = 3.71f, Gravity_Jupiter = 24.79f, Gravity_Saturn = 10.44f, Gravity_Uranus = 8.87f,
					   Gravity_Neptune = 11.15f;
inline constexpr float Pressure_StandardAtmosphere = 1013.25f; // hPa
inline constexpr float Light_SunlightMax = 120000, Light_Sunlight = 110000, Light_Shade = 20000, Light_Overcast = 10000,
					   Light_Sunrise = 400, Light_Cloudy = 100, Light_FullMoon = 0.25f, Light_NoMoon = 0.001f; // lux
} // namespace PhysicsHelper
