#pragma once

#include <span>
#include <string>
#include <string_view>

// The shader programs: five for all light of the game, `plain` for pictures and flat colours. Materials of one program
// that differ in what they compute name a variant of it: it is compiled on its own, so that nothing branches per pixel.
struct ShaderProgram {
	std::string_view name, variant;
	const char* source;
	const char* defines;
	bool whiteWhenUnbound = false; // otherwise a missing first texture is black: no light
	float secondBrightness = 1;    // of a material's second light texture, where it has one
	bool isIcy = false;            // see LightProfile

	bool IsLight() const { return !whiteWhenUnbound && name != "solid" && name != "burst"; } // black without _Power
	bool HasVignette() const { return std::string_view(defines).find("VIGNETTE") != std::string_view::npos; }
};

std::span<const ShaderProgram> ShaderPrograms();
int FindShaderProgram(std::string_view name, std::string_view variant); // -1 when there is none
std::string ShaderText(const ShaderProgram& program, bool vertex);      // the whole text of one half
