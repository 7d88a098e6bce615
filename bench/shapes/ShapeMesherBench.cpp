// A wall of a new size is built in the frame that spawns it, so the build must be short.
#include <benchmark/benchmark.h>

#include "engine/frame/App.h"
#include "shapes/MeshSettings.h"
#include "visuals/catalog/MeshCatalog.h"

static void NewWall(benchmark::State& state, const char* name, Vec2 dim, Vec2 hole) {
	AppSettings quiet;
	quiet.window = quiet.draw = quiet.sound = false;
	quiet.data = "/tmp";
	App app(quiet);
	// Done before the loop, so that the one-time preparation is not charged to the first wall.
	MeshSetups_Walls::Warmup();
	MeshSettings settings = MeshSettings::emptyDim(dim);
	settings.holeSizing = hole;
	settings.effectAngle = 45;
	for (auto _ : state) {
		// A fresh info each time, so that its lists name only the meshes of this wall.
		ShapeCreationInfo info;
		MeshSetups_Walls::instance()->createAlwaysNew(info, name, settings);
		// The meshes are scene objects and would pile up over the iterations, so they are
		// destroyed at once, with the clock stopped because only the building is of interest.
		state.PauseTiming();
		for (const auto* list : {&info.resultMeshes, &info.explosionMeshes})
			for (const Ref<SceneObject>& mesh : *list) DestroyNow(*mesh);
		state.ResumeTiming();
	}
}
BENCHMARK_CAPTURE(NewWall, square, "wall_square", Vec2{2, 4}, Vec2{})
	->Name("shapes/build wall: square (aim: 1 ms)")
	->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(NewWall, hexagon, "wall_hexagon", Vec2{2.77f, 2.13f}, Vec2{})
	->Name("shapes/build wall: hexagon (aim: 1 ms)")
	->Unit(benchmark::kMicrosecond);
// The only one of the three walls with a hole, 2 by 1.
BENCHMARK_CAPTURE(NewWall, door, "wall_triangle_hole", Vec2{12.4f, 12.4f}, Vec2{2, 1})
	->Name("shapes/build wall: door (aim: 1 ms)")
	->Unit(benchmark::kMicrosecond);
