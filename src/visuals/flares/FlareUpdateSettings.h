#pragma once

#include "engine/base/Math.h"
#include "palette/ColorSet.h"

#include <string>

// One caller's request for a lens flare in this frame; see FlareGroups::GetIDOrUpdate.
struct FlareUpdateSettings {
	std::string groupTypeName;                               // one of the FlareGroups::GroupName_ constants
	float overrideTime_ZERO_Autoanim_NOT_IMPLEMENTED = 0;    // has no effect
	ColorSet overrideColor_maybe_not_used = ColorSet::Brown; // used by the elements without a color of their own
	Vec3 wpos;
	float groupGlobalScale = 0;
	float groupAngleOffset = 0; // degrees
	float groupBrightness = 0;
	float camDirectionDotForFading_ONE_No_Fading = 0; // how directly the light faces the camera

	Vec3 CalcVPos() const; // `wpos` in the view camera's viewport
	// The facing factor of a light at `pos` that shines along `dir`.
	static float CalcDot(Vec3 pos, Vec3 dir);
};
