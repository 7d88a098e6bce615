#pragma once

// Selects which groups of shader values the RenderManager writes into a material every frame.
enum class AutoUpdateFlags {
	None = 0,
	WorldCamera = 1,
	ScreenInfo = 2,
	FrameInfo = 4,
	Fog = 8,
	Fog_2 = 16, // the skybox's far fog
	Fog_Dimensions = 32,
	Ambient = 64, // lit by the surrounding rims
	GUI = 128,    // no fog; overrides Fog and Fog_2
	All = WorldCamera | ScreenInfo | FrameInfo | Fog | Fog_Dimensions,
	All_Fog2 = WorldCamera | ScreenInfo | FrameInfo | Fog_2 | Fog_Dimensions,
	All_Ambient = All | Ambient
};

constexpr AutoUpdateFlags operator|(AutoUpdateFlags a, AutoUpdateFlags b) { return AutoUpdateFlags(int(a) | int(b)); }
constexpr AutoUpdateFlags operator&(AutoUpdateFlags a, AutoUpdateFlags b) { return AutoUpdateFlags(int(a) & int(b)); }
constexpr AutoUpdateFlags operator~(AutoUpdateFlags a) { return AutoUpdateFlags(~int(a)); }
constexpr bool HasMask(AutoUpdateFlags me, AutoUpdateFlags any) { return int(me & any) != 0; }
