#include "extras/overlays/SampleGraph.h"

#include "engine/base/PerApp.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/resources/Resources.h"

namespace {
constexpr float REFERENCE_HEIGHT = 2550;
constexpr float PIXELS_PER_SECOND = 1000;
constexpr float MARGIN = 10;
constexpr float Vec4::* CHANNELS[] = {&Vec4::x, &Vec4::y, &Vec4::z};

struct LineBatch {
	const Ref<Material> lineMaterial = Load<Material>("Materials/DebugLines");
	const Ref<Mesh> mesh = New<Mesh>();
	Ref<Camera> camera;
	std::vector<Vec3> points;
	std::vector<Color> colors;
	std::vector<int> indices;

	void Add(Vec2 point, Color color, bool joinsPrevious) {
		const int index = int(points.size());
		if (joinsPrevious) indices.insert(indices.end(), {index - 1, index});
		points.push_back({point.x, point.y, 0});
		colors.push_back(color);
	}
};
} // namespace

void ZELGL::Lines::Start(Camera& camera) {
	LineBatch& batch = PerApp<LineBatch>();
	batch.camera = &camera;
	batch.points.clear();
	batch.colors.clear();
	batch.indices.clear();
}

void ZELGL::Lines::Render(std::span<const Vec4> samples, float startY, float ySpacing, float yScale, float time,
						  bool colorAlpha) {
	if (samples.size() < 3) return;
	const float scale = Screen::Height() / REFERENCE_HEIGHT;
	const Color color{1, 1, 1, colorAlpha ? 0.9f : 0.4f};
	for (int channel = 0; channel < 3; channel++) {
		const Vec2 origin{Screen::Width() - MARGIN, scale * (startY + ySpacing * channel)};
		for (auto sample = samples.rbegin(); sample != samples.rend(); ++sample) {
			const Vec2 point =
				origin + Vec2{(sample->w - time) * PIXELS_PER_SECOND, (*sample).*CHANNELS[channel] * yScale} * scale;
			if (point.x < MARGIN) break;
			PerApp<LineBatch>().Add(point, color, sample != samples.rbegin());
		}
	}
}

void ZELGL::Lines::End() {
	LineBatch& batch = PerApp<LineBatch>();
	const Ref<Camera> camera = std::exchange(batch.camera, nullptr);
	if (!Alive(camera) || !Graphics::Running() || batch.indices.empty()) return;
	batch.mesh->SetPositions(batch.points);
	batch.mesh->SetColors(batch.colors);
	batch.mesh->SetTriangles(batch.indices);
	Graphics::Running()->DrawLinesNow(*camera, *batch.mesh, *batch.lineMaterial);
}

Color ZELGL::Lines::GetColor(int channel, float alpha) {
	const auto level = [&](int component) { return component == channel ? 1 : 0.5f; };
	return {level(0), level(1), level(2), alpha};
}
