#pragma once

#include <cstdint>
#include <string_view>

// A value that shaders read, by its name. Looking the name up costs more than using it: keep it in a static.
// Several names may mean one place, since the light textures of strips, lasers and pages feed the same shader.
class Property {
public:
	explicit Property(std::string_view name);

	bool IsKnown() const { return slot_ >= 0; }
	bool IsTexture() const { return slot_ >= FIRST_TEXTURE; }
	int Value() const { return slot_; }
	int TextureUnit() const { return slot_ - FIRST_TEXTURE; }

	static constexpr int VALUES = 26, SHADER_VALUES = 20, TEXTURES = 4;
	// The names of the values that shaders read, in their order: the first SHADER_VALUES.
	static std::string_view ValueName(int value);
	static bool IsNumber(int value); // one component, not four

private:
	static constexpr int FIRST_TEXTURE = 64;
	int slot_ = -1;
};
