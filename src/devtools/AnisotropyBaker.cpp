#include "devtools/AnisotropyBaker.h"

#include "devtools/CaptureFolder.h"
#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "engine/render/Pixels.h"
#include "engine/render/Renderer.h"

#include <cmath>
#include <cstdio>

DESCRIBE(bake_Anisotropy, (tex, flattenValue, angleSpread, loops, width, height), (createOne, createAll))

namespace {
constexpr float DEFAULT_LOOPS = 360;
constexpr float WHOLE_TEXTURE = 1000; // a distance limit
constexpr const char* OUTPUT_FOLDER = "Assets/Art/debug/";

// Visits first, first + step and so on, up to and including last. A step that doesn't advance ends after the first.
void ForEachStep(Vec3 firstLastStep, auto visit) {
	const auto [first, last, step] = firstLastStep;
	for (float value = first; value <= last; value += step) {
		visit(value);
		if (value + step <= value) return;
	}
}
} // namespace

void bake_Anisotropy::createOne() { renderWithLoops(DEFAULT_LOOPS); }

void bake_Anisotropy::createAll() {
	ForEachStep(loops, [&](float loopCount) { renderWithLoops(loopCount); });
}

void bake_Anisotropy::renderWithLoops(float loopCount) {
	Log::Info("baking into " + (CaptureFolder::Root() / OUTPUT_FOLDER).string());
	tex = New<Texture>(width, height, Texture::Format::RGBA32, true);
	const Int2 center{width / 2, height / 2};
	ForEachStep(angleSpread, [&](float spread) {
		fillCircle(float(center.x), float(center.y), loopCount, spread, WHOLE_TEXTURE);
		saveTex("aniso_radial", loopCount, spread);
	});
	tex->Apply();
	if (const auto* renderer = Owner().Find<Renderer>()) renderer->materials.at(0)->Set(Property("_Anis"), tex);
}

void bake_Anisotropy::fillCircle(float ox, float oy, float loopCount, float spread, float distLimit) {
	const float halfWidth = float(std::max(width / 2, 1));
	for (int row = 0; row < height; row++) {
		for (int column = 0; column < width; column++) {
			const Vec3 offset = Vec3{float(column) - ox, float(row) - oy, 0} / halfWidth;
			const float distance = Length(offset);
			if (distance >= distLimit) continue;
			const float tilt = Lerp(-90 - spread, spread - 90, (Cos(distance * loopCount) + 1) / 2);
			const Vec3 v = LookRotation(offset, Vec3::Forward) * AngleAxis(tilt, Vec3::Right) * Vec3::Forward;
			tex->SetPixel(column, row, {v.x * 0.5f + 0.5f, v.y * 0.5f + 0.5f, v.z * 0.5f + 0.5f, 1});
		}
	}
}

void bake_Anisotropy::fillOneTile(float loopCount, float spread) {
	const Int2 centers[] = {{0, height}, {width, height}, {0, 0}, {width, 0}, {width / 2, height / 2}};
	for (const Int2 center : centers) fillCircle(float(center.x), float(center.y), loopCount, spread, 1);
}

void bake_Anisotropy::saveTex(const std::string& name, float loopCount, float angle) const {
	if (!Alive(tex)) return;
	char file[48];
	std::snprintf(file, sizeof(file), "/norm_%03d_%04d.png", ToInt(std::round(angle)), ToInt(loopCount));
	CaptureFolder::SavePng(OUTPUT_FOLDER + name + file, {tex->Width(), tex->Height(), tex->Pixels()});
}
