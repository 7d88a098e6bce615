#include "engine/render/ShaderPrograms.h"

#include "engine/base/PerApp.h"
#include "engine/render/GpuDriver.h"
#include "engine/render/PropertyAliases.h"
#include "engine/resources/Resources.h"

#include <list>

static constexpr char COMMON[] =
#include "engine/render/shaders/common.glsl"
	;
static constexpr char LUT[] =
#include "engine/render/shaders/lut.glsl"
	;
static constexpr char EDGE[] =
#include "engine/render/shaders/edge.glsl"
	;
static constexpr char SOLID[] =
#include "engine/render/shaders/solid.glsl"
	;
static constexpr char BURST[] =
#include "engine/render/shaders/burst.glsl"
	;
static constexpr char GLYPH[] =
#include "engine/render/shaders/glyph.glsl"
	;
static constexpr char INTRO[] =
#include "engine/render/shaders/intro.glsl"
	;
static constexpr char PLAIN[] =
#include "engine/render/shaders/plain.glsl"
	;

static constexpr ShaderProgram PROGRAMS[] = {
	{"plain", "", PLAIN, "", {.whiteWhenUnbound = true}},
	{"lut", "", LUT, ""},
	{"lut", "rim", LUT, "#define RIM\n", {.tintsDim = true}},
	{"lut", "plane", LUT, "#define PLANE\n", {.tintsDim = true}},
	{"lut", "dome", LUT, "#define SKY\n#define VIGNETTE\n#define FLOOR 1.0\n"},
	{"lut", "band", LUT, "#define SKY\n#define VIGNETTE\n"},
	{"lut", "grid", LUT, "#define GRID\n#define VIGNETTE\n"},
	{"lut", "mountain", LUT, "#define VIGNETTE\n#define FLOOR 0.5\n"},
	{"lut", "laser", LUT, "#define BONES\n", {.secondOnlyTints = true}},
	{"lut", "flare", LUT, "#define FLARE 1.0\n"},
	{"lut", "brightflare", LUT, "#define FLARE 2.0\n"},
	{"lut", "ring", LUT, "#define EFFECT\n"},
	{"lut", "cover", LUT, "#define SOLID\n"},
	{"edge", "", EDGE, ""},
	{"edge", "tower", EDGE, "#define THIN\n#define VIGNETTE\n"},
	{"edge", "logo", EDGE, "#define THIN\n#define SPOT\n"},
	{"solid", "", SOLID, ""},
	{"solid", "wall", SOLID, "#define WALL\n"},
	{"solid", "metal", SOLID, "#define METAL\n"},
	{"burst", "", BURST, ""},
	{"glyph", "", GLYPH, ""},
	{"glyph", "multiply", GLYPH, "#define MULTIPLY\n"},
	{"glyph", "image", GLYPH, "#define IMAGE\n"},
	{"plain", "particle", PLAIN, "#define PARTICLE\n", {.whiteWhenUnbound = true}},
	{"intro", "viewer", INTRO, "", {.whiteWhenUnbound = true}},
	{"intro", "streak", INTRO, "#define STREAK\n", {.whiteWhenUnbound = true, .tintsDim = true}},
};

namespace {
struct ProgramTable {
	std::vector<ShaderProgram> programs{std::begin(PROGRAMS), std::end(PROGRAMS)}; // loaded ones follow
	std::list<std::string> texts;                                                  // what the loaded ones point to

	const char* Keep(std::string_view text) { return texts.emplace_back(text).c_str(); }
};
} // namespace

std::span<const ShaderProgram> ShaderPrograms() { return PerApp<ProgramTable>().programs; }

int FindShaderProgram(std::string_view name, std::string_view variant) {
	const std::span<const ShaderProgram> programs = ShaderPrograms();
	for (size_t i = 0; i < programs.size(); i++)
		if (programs[i].name == name && programs[i].variant == variant) return int(i);
	return -1;
}

int LoadShaderProgram(std::string_view path, std::string_view variant) {
	if (const int known = FindShaderProgram(path, variant); known >= 0) return known;
	const std::optional<std::string> source = Resources::ReadFile(Resources::FileOf(path, "glsl"));
	if (!source) return -1;
	ProgramTable& table = PerApp<ProgramTable>();
	table.programs.push_back({.name = table.Keep(path),
							  .variant = table.Keep(variant),
							  .source = table.Keep(*source),
							  .defines = table.Keep(variant.empty() ? "" : "#define " + std::string(variant) + "\n"),
							  .textures = {.whiteWhenUnbound = true},
							  .valueCount = Property::VALUES});
	return int(table.programs.size()) - 1;
}

std::string ShaderText(const ShaderProgram& program, bool vertex) {
	std::string text = "#version 300 es\n";
	text += program.defines;
	if (IsSoftwareRasterizer()) text += "#define NEAREST_TEXEL\n"; // in lookup layers with fine rows
	if (vertex) text += "#define VERTEX\n";
	text += "uniform highp vec4 values[" + std::to_string(program.valueCount) + "];\n";
	for (int i = 0; i < program.valueCount; i++)
		text += "#define " + std::string(Property::ValueName(i)) + " values[" + std::to_string(i) + "]" +
				(Property::IsNumber(i) ? ".x\n" : "\n");
	const bool isAsset = program.valueCount == Property::VALUES;
	for (size_t i = 0; isAsset && i < std::size(PROPERTY_ALIASES); i++)
		text += "#define " + std::string(PROPERTY_ALIASES[i]) + " values[" + std::to_string(i) + "]\n";
	return text + COMMON + program.source;
}
