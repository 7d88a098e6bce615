#include "engine/render/UnlitCulling.h"

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/ShaderPrograms.h"
#include "engine/render/Texture.h"

#include <algorithm>

namespace {
struct GlowValues {
	float brightness, hdr, vignette;
	Vec4 floor;
};

GlowValues GlowValuesOf(const Material& material) {
	static const int POWER = Property("_Power").Value();
	static const int BRIGHTNESS = Property("_Brightness").Value();
	static const int HDR = Property("_HDR").Value();
	static const int VIGNETTE = Property("_Vignet").Value();
	static const int FLOOR = Property("_fogColor").Value();
	const auto& values = material.Values();
	return {values[POWER].x * values[BRIGHTNESS].x, values[HDR].x, values[VIGNETTE].y, values[FLOOR]};
}

// Whether the material's unlit pixels leave the frame as it is. Opaque ones are written in the floor color.
bool IsInvisibleWhereUnlit(const Material& material, Vec4 floor, const Camera& camera) {
	if (material.blend != Blend::None) return material.blend != Blend::Multiply;
	const Color& cleared = camera.background;
	return material.depth != Depth::Write && camera.clear == Camera::Clear::Color &&
		   Near(Vec3{floor.x, floor.y, floor.z}, Vec3{cleared.r, cleared.g, cleared.b});
}

// The highest color channel in a lookup texture's row, up to `u`. Brightness rises with u.
float PeakOfRow(const Texture& lookup, int row, float u) {
	const float at = std::max(u * float(lookup.Width()) - 0.5f, 0.0f);
	const int left = ToInt(at);
	const Color color = Lerp(lookup.Pixel(left, row), lookup.Pixel(left + 1, row), at - float(left));
	return std::max({color.r, color.g, color.b});
}
} // namespace

bool CanBeSeen(const Material& material, const Camera& camera) {
	const ShaderProgram& program = ShaderPrograms()[material.program];
	if (!program.isLight) return true;
	const GlowValues glow = GlowValuesOf(material);
	const bool isUnlit = glow.brightness <= 0 || (program.hasVignette && glow.vignette <= 0);
	return !isUnlit || !IsInvisibleWhereUnlit(material, glow.floor, camera);
}

float SkyLitFrom(const Material& material, const Camera& camera) {
	const GlowValues glow = GlowValuesOf(material);
	const auto& textures = material.Textures();
	if (!Alive(textures[0]) || Alive(textures[1]) || !IsInvisibleWhereUnlit(material, glow.floor, camera)) return 0;

	const Texture& lookup = *textures[0];
	const float u = std::min(glow.brightness, 1.0f);
	const float gain = std::max(glow.brightness, 1.0f) * glow.hdr;
	int unlitRows = 0;
	while (unlitRows < lookup.Height() && PeakOfRow(lookup, unlitRows, u) * gain <= 1 - glow.vignette) unlitRows++;
	return std::max(float(unlitRows) - 0.5f, 0.0f) / float(lookup.Height()); // the center of the last unlit row
}
