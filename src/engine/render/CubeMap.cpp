#include "engine/render/CubeMap.h"

#include "engine/base/Log.h"
#include "engine/objects/Field.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TextFormat.h"

#include <algorithm>

namespace {
// The directions in which a face looks, and in which its columns and rows run.
struct FaceAxes {
	Vec3 normal, right, down;
};
constexpr FaceAxes FACE_AXES[CubeMap::FACES] = {
	{{1, 0, 0}, {0, 0, -1}, {0, -1, 0}}, {{-1, 0, 0}, {0, 0, 1}, {0, -1, 0}}, {{0, 1, 0}, {1, 0, 0}, {0, 0, 1}},
	{{0, -1, 0}, {1, 0, 0}, {0, 0, -1}}, {{0, 0, 1}, {1, 0, 0}, {0, -1, 0}},  {{0, 0, -1}, {-1, 0, 0}, {0, -1, 0}}};

// The smoothed color of one texel: a weighted mean of itself and its mirror images across the two nearest edges.
Color SmoothedTexel(const CubeMap& cube, const FaceAxes& axes, Int2 texel, int width) {
	const int size = cube.Width();
	const Vec3 across = axes.right * (float(2 * texel.x + 1) / float(size) - 1);
	const Vec3 down = axes.down * (float(2 * texel.y + 1) / float(size) - 1);
	Color sum = cube.Lookup(axes.normal + across + down);
	float total = 1;
	const auto addMirrorImage = [&](int index, Vec3 towardsEdge, Vec3 alongEdge) {
		const float weight = 1 - float(std::min(index, size - 1 - index)) / float(width);
		if (weight <= 0) return;
		sum = sum + cube.Lookup(Normalized(towardsEdge) + axes.normal * Length(towardsEdge) + alongEdge) * weight;
		total += weight;
	};
	addMirrorImage(texel.x, across, down);
	addMirrorImage(texel.y, down, across);
	return sum * (1 / total);
}
} // namespace

Quat CubeMap::FaceRotation(int face) { return LookRotation(FACE_AXES[face].normal, -FACE_AXES[face].down); }

void CubeMap::OnEnd() {
	gpuCube_.Release();
	Texture::OnEnd();
}

void CubeMap::SetFace(int face, std::span<const Color32> pixels) {
	std::vector<Color> colors(pixels.size());
	std::ranges::transform(pixels, colors.begin(), ToColor);
	SetPixels(0, face * Width(), Width(), Width(), colors);
}

Color CubeMap::Lookup(Vec3 direction) const {
	const FaceAxes* axes =
		std::ranges::max_element(FACE_AXES, {}, [&](const FaceAxes& face) { return Dot(face.normal, direction); });
	const auto texel = [&](Vec3 axis) {
		const float fraction = 0.5f + 0.5f * Dot(axis, direction) / Dot(axes->normal, direction);
		return std::clamp(ToInt(fraction * float(Width())), 0, Width() - 1);
	};
	return Pixel(texel(axes->right), int(axes - FACE_AXES) * Width() + texel(axes->down));
}

void CubeMap::SmoothEdges(int width) {
	width = std::min(width, Width() / 2);
	if (width <= 0) return;
	std::vector<Color> smoothed;
	for (const FaceAxes& axes : FACE_AXES)
		for (int y = 0; y < Width(); y++)
			for (int x = 0; x < Width(); x++) smoothed.push_back(SmoothedTexel(*this, axes, {x, y}, width));
	SetPixels(std::span<const Color>(smoothed));
}

void CubeMap::RenderFaces(Camera& camera, int faceMask) {
	Graphics* graphics = Graphics::Running();
	if (!graphics) return;
	const int size = Width();
	const Quat rotation = camera.Owner().LocalRotation();
	const float fieldOfView = std::exchange(camera.fieldOfView, 90);
	const Ref<RenderTexture> target = std::exchange(camera.target, New<RenderTexture>(size, size, 24));
	for (int face = 0; face < FACES; face++) {
		if (!(faceMask & 1 << face)) continue;
		camera.Owner().SetRotation(FaceRotation(face));
		camera.Render();
		const std::vector<Color32> image = graphics->Read(*camera.target).colors; // from the bottom row up
		for (int i = 0; i < size * size; i++) SetPixel(i % size, (face + 1) * size - 1 - i / size, ToColor(image[i]));
	}
	camera.target = target;
	camera.fieldOfView = fieldOfView;
	camera.Owner().SetLocalRotation(rotation);
	Apply();
}

static const AssetKind cubeMaps(typeid(CubeMap), "cubemap", [](const std::string& file, std::string_view path) {
	const std::string text = Resources::ReadFile(file).value_or("");
	const std::vector<TextLine> lines = ParseText(file, text);
	double size = 0;
	if (lines.empty() || lines[0].marks.empty() || !ReadNumber(lines[0].marks[0].value, size) || size < 1) {
		Log::Error("expected `cubemap size=PIXELS`", file);
		return Ref<Object>();
	}
	const Ref<CubeMap> cube = New<CubeMap>(ToInt(size));
	cube->name = path;
	return Ref<Object>(cube);
});
