/*
 * Measures three costs of textures, materials and meshes, each in an App of its own. The first two
 * run without drawing: one builds the lookup textures, the other updates many cloned materials.
 * The third draws, because the upload is part of preparing a picture, and it finds the upload's
 * share by comparing two frames that differ only in whether the meshes were set again.
 */
#include "engine/frame/App.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "mesh/EngMesh.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshData.h"
#include "palette/TextureGenerator.h"
#include "support/Allocations.h"
#include "visuals/world/RenderManager.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <memory>

namespace {

AppSettings Quiet(bool draw) {
	AppSettings settings;
	settings.window = settings.sound = false;
	settings.draw = draw;
	settings.data = "/tmp";
	return settings;
}

void LookupTextures(benchmark::State& state) {
	for (auto _ : state) {
		// A new App for each iteration, so its start and end are included in the time.
		const App app(Quiet(false));
		TextureGenerator::WarmupRemaining();
	}
}
BENCHMARK(LookupTextures)
	->Name("palette/all lookup textures of the game (aim: below 300 ms)")
	->Unit(benchmark::kMillisecond);

void Materials(benchmark::State& state) {
	const App app(Quiet(false));
	// Holds the references for the whole loop, so that the clones stay alive while they are
	// updated. UpdateAllMaterials gets only the time step, not this list.
	std::vector<std::vector<Ref<Material>>> clones(600);
	for (auto& one : clones) KeshMaterialSetups::GetMaterialRef(KeshMaterialType::Rim)->CreateCloneMaterials(one);
	const size_t before = Allocations();
	for (auto _ : state) RenderManager::UpdateAllMaterials(0.016f);
	state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}
BENCHMARK(Materials)->Name("materials/per-frame update of 600 (aim: below 0.1 ms)")->Unit(benchmark::kMillisecond);

// The upload from MeshData to GL alone: the difference between a frame with changes and one without.
void Upload(benchmark::State& state) {
	App app(Quiet(true));
	const Ref<SceneObject> eye = SceneObject::New("eye");
	eye->Add<Camera>();
	constexpr int MESHES = 36, RINGS = 28, EDGES = 20;
	std::vector<std::unique_ptr<EngMesh>> meshes;
	MeshData data;
	data.ResizeRim2QuadsAndVertices(EDGES, RINGS);
	data.SetupRimIndices4QuadStrip(EDGES);
	// Three indices are one triangle per mesh, which keeps rasterizing small next to the work on
	// the vertices.
	data.usedIndices = 3; // draw almost nothing
	for (int i = 0; i < MESHES; ++i) {
		meshes.push_back(std::make_unique<EngMesh>());
		meshes.back()->Init(SceneObject::New(), KeshMaterialSetups::GetMaterialRef(KeshMaterialType::Rim));
		// The first call also hands over the indices and bounds. The timed frames repeat only
		// vertices and UVs, as for a mesh that changes shape but not structure.
		meshes.back()->SetFrom(&data, MeshHelper::I_V_UV | MeshHelper::Bounds);
	}
	app.Step(1 / 60.0);
	Graphics& graphics = *Graphics::Running();
	// Returns the seconds spent in SetFrom plus those the graphics report for preparing the frame.
	// The rest of DrawCameras and Finish is left out. Without changes, the first part is only an
	// empty pass over the meshes.
	const auto frame = [&](bool changes) {
		using Time = std::chrono::steady_clock;
		const auto start = Time::now();
		for (const auto& mesh : meshes) {
			if (changes) mesh->SetFrom(&data, MeshHelper::Verts | MeshHelper::UVs);
		}
		const double seconds = std::chrono::duration<double>(Time::now() - start).count();
		graphics.DrawCameras();
		graphics.Finish();
		return seconds + graphics.LastFrame().preparing;
	};
	for (int i = 0; i < 5; ++i) frame(true);
	for (auto _ : state) {
		const double quiet = frame(false);
		// Subtracts a frame without changes from one with them: 0.5 ms against 0.2 ms gives 0.3
		// ms. Noise can turn the difference negative, so it is cut off at 0.
		state.SetIterationTime(std::max(frame(true) - quiet, 0.0));
	}
	state.counters["draws"] = graphics.LastFrame().draws;
}
BENCHMARK(Upload)
	->Name("mesh/upload of 40,000 changed vertices (aim: below 0.5 ms)")
	->UseManualTime()
	->Iterations(300)
	->Unit(benchmark::kMillisecond);

} // namespace
