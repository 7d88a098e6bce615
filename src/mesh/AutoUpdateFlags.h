#pragma once

// Groups of shader values that each frame brings up to date in the materials that ask for them.
enum class AutoUpdateFlags {
	None = 0,
	WorldCamera = 1,
	ScreenInfo = 2,
	FrameInfo = 4,
	Fog = 8,
	Fog_2 = 16, // the far fog of the sky
	Fog_Dimensions = 32,
	Ambient = 64, // takes on the colours of the tunnel around it
	GUI = 128,    // no fog; wins over the two others
	All = WorldCamera | ScreenInfo | FrameInfo | Fog | Fog_Dimensions,
	All_Fog2 = WorldCamera | ScreenInfo | FrameInfo | Fog_2 | Fog_Dimensions,
	All_Ambient = All | Ambient
};

constexpr AutoUpdateFlags operator|(AutoUpdateFlags a, AutoUpdateFlags b) { return AutoUpdateFlags(int(a) | int(b)); }
constexpr AutoUpdateFlags operator&(AutoUpdateFlags a, AutoUpdateFlags b) { return AutoUpdateFlags(int(a) & int(b)); }
constexpr AutoUpdateFlags operator~(AutoUpdateFlags a) { return AutoUpdateFlags(~int(a)); }
constexpr bool HasMask(AutoUpdateFlags me, AutoUpdateFlags any) { return int(me & any) != 0; }
