#pragma once

#include <string_view>

// Second names for the first value slots of a material, for shader assets that light a surface and read none of the
// glow values. Sharing the slots keeps every other material small. In a shader, each is a vec4.
constexpr std::string_view PROPERTY_ALIASES[] = {
	"_TexColorLAB",    "_SunDirection",   "_SunGlossiness",  "_SunColorLAB",     "_SunSpecularLAB",
	"_MoonDirection",  "_MoonGlossiness", "_MoonColorLAB",   "_MoonSpecularLAB", "_FillDirection",
	"_FillGlossiness", "_FillColorLAB",   "_FillSpecularLAB"};
