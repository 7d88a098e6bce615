#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Object.h"
#include "engine/render/Property.h"
#include "engine/render/Texture.h"

#include <array>
#include <string>

enum class Blend : uint8_t {
	None,
	Soft,   // src + dst * (1 - src): additive, but never clips
	Darken, // dst * (1 - src)
	Alpha,
	Multiply
};
enum class Depth : uint8_t {
	None,
	Test,
	Write, // also tests
	Behind // draws behind everything nearby, whatever its own distance
};

// A shader program with its render state, property values and textures. Materials are authored as text, and the game
// draws with copies. Setting an unknown property does nothing.
class Material : public Object, public Counted<Material> {
public:
	Material();
	Ref<Material> Copy() const;

	std::string name;
	int program = 0; // see ShaderPrograms.h
	Blend blend = Blend::None;
	Depth depth = Depth::Write;
	bool cullBack = false, hidden = false;
	int queue = 2000; // lower ones are drawn first

	void Set(Property property, float value);
	void Set(Property property, Vec4 value);
	void Set(Property property, Color value) { Set(property, Vec4{value.r, value.g, value.b, value.a}); }
	void Set(Property property, const Ref<Texture>& texture); // may be null
	float GetFloat(Property property) const { return GetVector(property).x; }
	Vec4 GetVector(Property property) const;
	Ref<Texture> GetTexture(Property property) const;
	bool Has(Property property) const { return property.IsKnown(); }

	std::string Describe() const override { return "material \"" + name + "\""; }
	uint32_t SerialNumber() const { return serial_; } // in order of creation

	// For the draw step.
	const std::array<Vec4, Property::VALUES>& Values() const { return values_; }
	const std::array<Ref<Texture>, Property::TEXTURES>& Textures() const { return textures_; }

private:
	std::array<Vec4, Property::VALUES> values_;
	std::array<Ref<Texture>, Property::TEXTURES> textures_;
	uint32_t serial_;
};
