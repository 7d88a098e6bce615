#include "engine/render/Property.h"

#include "engine/render/PropertyAliases.h"

#include <iterator>

namespace {
struct Value {
	std::string_view name;
	bool number;
};
constexpr Value VALUE_TABLE[] = {{"_HDR", true},
								 {"_Power", true},
								 {"_Brightness", true},
								 {"_Scale", true},
								 {"_Radius", true},
								 {"_Thickness", true},
								 {"_RotationRad", true},
								 {"_GammaPer1", true},
								 {"_fogDistance", false},
								 {"_fogColor", false},
								 {"_Vignet", false},
								 {"_VignetFlareOut", false},
								 {"_EffectValues", false},
								 {"_ExplosionCenter", false},
								 {"_ExplosionTime", false},
								 {"_GlowPosition", false},
								 {"_ZFlatten", false},
								 {"_AmbUV", false},
								 {"_Color", false},
								 {"_UVShift", false},
								 // not read by the built-in shaders
								 {"_worldSpaceCamPos", false},
								 {"_FrameSign", false},
								 {"_fogDimension", false},
								 {"_ScreenInfo", false},
								 {"_Intensity", true},
								 {"_uvOffset", false},
								 {"_Sizes", false},
								 {"_Pars", false},
								 {"_Pan", false}};
static_assert(std::size(VALUE_TABLE) == Property::VALUES);

struct TextureName {
	std::string_view name;
	int unit;
};
constexpr TextureName TEXTURE_TABLE[] = {
	{"_LaserTex", 0},         {"_LightTex", 0}, {"_MainTex", 0},   {"_LaserTex2", 1}, {"_LightTex2", 1},
	{"_LightingGradient", 2}, {"_AmbTex", 3},   {"_DitherTex", 2}, {"_Buffer0", 0},   {"_Buffer1", 2},
	{"_Buffer2", 3},          {"_Anis", 0},     {"_Cube", 1}};
} // namespace

Property::Property(std::string_view name) {
	for (int i = 0; i < VALUES; i++)
		if (VALUE_TABLE[i].name == name) slot_ = i;
	for (const TextureName& texture : TEXTURE_TABLE)
		if (texture.name == name) slot_ = FIRST_TEXTURE + texture.unit;
	for (int i = 0; !IsKnown() && i < int(std::size(PROPERTY_ALIASES)); i++)
		if (PROPERTY_ALIASES[i] == name) slot_ = i;
}

std::string_view Property::ValueName(int value) { return VALUE_TABLE[value].name; }
bool Property::IsNumber(int value) { return VALUE_TABLE[value].number; }
