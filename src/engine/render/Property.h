#pragma once

#include <string_view>

// A handle to a shader property. The lookup by name is slow, so keep it in a static. Several names may share a slot:
// the lookup textures of rims, lasers and UI all feed the same sampler.
class Property {
public:
	explicit Property(std::string_view name);

	bool IsKnown() const { return slot_ >= 0; }
	bool IsTexture() const { return slot_ >= FIRST_TEXTURE; }
	int Value() const { return slot_; }
	int TextureUnit() const { return slot_ - FIRST_TEXTURE; }

	static constexpr int VALUES = 29, SHADER_VALUES = 20, TEXTURES = 4;
	// The name of a value slot. Built-in shaders see the first SHADER_VALUES slots, shader assets all.
	static std::string_view ValueName(int value);
	static bool IsNumber(int value); // a scalar rather than a vector

private:
	static constexpr int FIRST_TEXTURE = 64;
	int slot_ = -1;
};
