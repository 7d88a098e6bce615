#pragma once

#include "engine/render/Property.h"

#include <span>
#include <string>
#include <string_view>

// One variant of a shader program. `plain` draws images and flat colors; the other six programs draw everything that
// glows. Each variant is compiled separately with its own defines, so no shader branches on the material per pixel.
struct ShaderProgram {
	struct Textures {
		bool whiteWhenUnbound = false; // otherwise a missing first texture is black
		bool secondOnlyTints = false;  // see LightProfile
		bool tintsDim = false;
	};

	std::string_view name, variant;
	const char* source;
	const char* defines;
	Textures textures;
	int valueCount = Property::SHADER_VALUES; // the material values that it can read

	// Whether it draws black at _Power 0.
	bool isLight = !textures.whiteWhenUnbound && name != "solid" && name != "burst";
	bool hasVignette = std::string_view(defines).find("VIGNETTE") != std::string_view::npos;
};

std::span<const ShaderProgram> ShaderPrograms();
int FindShaderProgram(std::string_view name, std::string_view variant); // -1 if unknown
// Adds the program in a .glsl asset, with `variant` as a define, unless it is there already. It reads all material
// values, and costs nothing until it draws. Returns its index, or -1 if there is no such file.
int LoadShaderProgram(std::string_view path, std::string_view variant);
std::string ShaderText(const ShaderProgram& program, bool vertex); // the complete source of one stage
