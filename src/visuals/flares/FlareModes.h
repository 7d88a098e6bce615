#pragma once

// What a live flare does when its brightness changes or its updates stop.
enum class KillMode {
	Immediate,    // no fading
	KeepWorldPos, // fades, and keeps following its last world position
	KeepViewPos   // fades, and stays where it was last drawn
};

enum class BrightnessMode {
	EffectOnly,
	SuperBright, // drawn with twice the gain
	HDRFlare     // dazzles: dims the rest of the scene
};
