#include "engine/render/Material.h"

#include "engine/base/PerApp.h"

namespace {
struct MaterialCount {
	uint32_t last = 0;
};

// The values of properties that were never set.
struct Default {
	std::string_view name;
	Vec4 value;
};
constexpr Default DEFAULTS[] = {{"_HDR", {1}},
								{"_Power", {1}},
								{"_Brightness", {1}},
								{"_Scale", {1}},
								{"_Radius", {1}},
								{"_GammaPer1", {1}},
								{"_fogDistance", {1e9f, 0, 0, 0}},
								{"_fogColor", {5 / 255.0f, 18 / 255.0f, 22 / 255.0f, 1}},
								{"_fogDimension", {0, 0, 0, 1}},
								{"_Vignet", {1, 1, 0, 0}},
								{"_ZFlatten", {1, 0, 0, 0}},
								{"_Color", {1, 1, 1, 1}}};

const std::array<Vec4, Property::VALUES>& DefaultValues() {
	static const auto values = [] {
		std::array<Vec4, Property::VALUES> all;
		for (const Default& one : DEFAULTS) all[Property(one.name).Value()] = one.value;
		return all;
	}();
	return values;
}
} // namespace

Material::Material() : values_(DefaultValues()), serial_(++PerApp<MaterialCount>().last) {}

Ref<Material> Material::Copy() const {
	RequireAlive();
	Ref<Material> copy = New<Material>();
	copy->name = name;
	copy->program = program;
	copy->blend = blend;
	copy->depth = depth;
	copy->cullBack = cullBack;
	copy->hidden = hidden;
	copy->queue = queue;
	copy->values_ = values_;
	copy->textures_ = textures_;
	return copy;
}

void Material::Set(Property property, float value) { Set(property, Vec4{value}); }

void Material::Set(Property property, Vec4 value) {
	RequireAlive();
	if (property.IsKnown() && !property.IsTexture()) values_[property.Value()] = value;
}

void Material::Set(Property property, const Ref<Texture>& texture) {
	RequireAlive();
	if (property.IsTexture()) textures_[property.TextureUnit()] = texture;
}

Vec4 Material::GetVector(Property property) const {
	RequireAlive();
	return property.IsKnown() && !property.IsTexture() ? values_[property.Value()] : Vec4();
}

Ref<Texture> Material::GetTexture(Property property) const {
	RequireAlive();
	return property.IsTexture() ? textures_[property.TextureUnit()] : nullptr;
}
