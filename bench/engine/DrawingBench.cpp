/*
 * Measures the CPU cost of drawing in two stages, collecting a camera's draw list and submitting
 * it, and then the extra cost of meshes that change each frame. Each benchmark builds a stage with
 * its own app and camera, fills it with objects, and runs once before timing, so that first-time
 * work is left out.
 */
#include "engine/frame/App.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ShaderPrograms.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

namespace {
// A tiny framebuffer, so that the cost of submitting is measured rather than that of rasterizing.
struct Stage {
	// The app must come before the camera: members are initialized in the order of their
	// declaration, and the camera is created within the running app.
	App app{[] {
		AppSettings settings;
		settings.window = settings.sound = false;
		settings.width = settings.height = 16;
		settings.data = "/tmp";
		return settings;
	}()};
	Camera& camera = SceneObject::New("camera")->Add<Camera>();

	// Builds a zigzag strip in which each vertex from the third on closes a triangle with the two
	// before it: 8 vertices give 6 triangles. Fewer than three give none.
	static Ref<Mesh> Strip(int vertices) {
		const Ref<Mesh> mesh = New<Mesh>();
		std::vector<Vec3> positions(vertices);
		std::vector<int> triangles;
		for (int i = 0; i < vertices; i++) positions[i] = {float(i % 2), 0, float(i / 2)};
		for (int i = 0; i + 2 < vertices; i++) triangles.insert(triangles.end(), {i, i + 1, i + 2});
		mesh->SetPositions(positions);
		mesh->SetTriangles(triangles);
		mesh->ComputeBounds();
		return mesh;
	}
	static void Show(const Ref<Mesh>& mesh, const Ref<Material>& material, Vec3 at) {
		const Ref<SceneObject> object = SceneObject::New();
		object->SetLocalPosition(at);
		object->Add<MeshFilter>().mesh = mesh;
		object->Add<MeshRenderer>().materials = {material};
	}
	// Makes a new material on each call, even for equal brightness, so sharing is up to the
	// caller.
	static Ref<Material> Light(float brightness) {
		const Ref<Material> material = New<Material>();
		material->program = FindShaderProgram("lut", "");
		material->blend = Blend::Soft;
		material->depth = Depth::Test;
		material->queue = 3000;
		material->Set(Property("_Brightness"), brightness);
		return material;
	}
	// 500 objects that share `kinds` meshes and 20 materials.
	void Fill(int kinds) {
		std::vector<Ref<Mesh>> meshes;
		std::vector<Ref<Material>> materials;
		// Equal shapes, but separate meshes. With 10 kinds the 500 objects form just 20 pairs of
		// mesh and material; with 500 kinds each object has a mesh of its own.
		for (int i = 0; i < kinds; i++) meshes.push_back(Strip(8));
		for (int i = 0; i < 20; i++) materials.push_back(Light(0.1f + 0.01f * float(i)));
		for (int i = 0; i < 500; i++)
			Show(meshes[i % kinds], materials[i % 20], {float(i % 9) - 5, 0, 20 + float(i % 50)});
	}
};
} // namespace

static void Listing(benchmark::State& state) {
	Stage stage;
	stage.Fill(int(state.range(0)));
	DrawList list;
	// The list is reused below, so its growth happens here, before the count.
	list.Collect(stage.camera);
	const size_t before = Allocations();
	for (auto _ : state) list.Collect(stage.camera);
	state.counters["draws"] = double(list.Calls().size());
	state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}
BENCHMARK(Listing)
	->Name("draw/draw list of 500 objects, 20 materials, N meshes (aim: below 0.5 ms)")
	->Arg(10)
	->Arg(500)
	->Unit(benchmark::kMillisecond);

static void Submitting(benchmark::State& state) {
	Stage stage;
	stage.Fill(int(state.range(0)));
	Graphics& graphics = *Graphics::Running();
	graphics.DrawCameras();
	for (auto _ : state) {
		graphics.DrawCameras();
		state.PauseTiming();
		// Finishing is kept out of the time, which is that of DrawCameras alone, and still happens
		// in each iteration so that work doesn't pile up.
		graphics.Finish();
		state.ResumeTiming();
	}
	state.counters["draws"] = graphics.LastFrame().draws;
}
BENCHMARK(Submitting)->Name("draw/the same, submitted to GL")->Arg(10)->Arg(500)->Unit(benchmark::kMillisecond);

// 36 tunnel rims. The target applies to the difference between changed and unchanged meshes.
static void ChangedStrips(benchmark::State& state) {
	Stage stage;
	std::vector<Ref<Mesh>> strips;
	// 36 strips of 1120 vertices make 40,320, the 40,000 of the name.
	for (int i = 0; i < 36; i++) {
		strips.push_back(Stage::Strip(1120));
		// One triangle's worth of indices, of the 1118 triangles in the strip.
		strips.back()->usedIndices = 3;
		Stage::Show(strips.back(), Stage::Light(1), {0, 0, 5});
	}
	// A copy, so that no mesh is handed its own storage below.
	const std::vector<Vec3> positions = strips[0]->Positions();
	const std::vector<Vec2> uvs(positions.size(), {1, 0.5f});
	Graphics& graphics = *Graphics::Running();
	graphics.DrawCameras();
	for (auto _ : state) {
		// The values don't differ from frame to frame; setting them is what counts as a change.
		// Without the argument the loop just draws, which gives the baseline to subtract.
		if (state.range(0))
			for (const Ref<Mesh>& strip : strips) {
				strip->SetPositions(positions);
				strip->SetUvs(0, std::span(uvs));
			}
		graphics.DrawCameras();
		state.PauseTiming();
		graphics.Finish();
		state.ResumeTiming();
	}
}
BENCHMARK(ChangedStrips)
	->Name("draw/40,000 vertices: unchanged, changed (aim: below 0.5 ms more)")
	->Arg(0)
	->Arg(1)
	->Unit(benchmark::kMillisecond);
