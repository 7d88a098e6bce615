// The boolean operations, compared with another library in the same run.
#include <benchmark/benchmark.h>
#include <polyclipping/clipper.hpp>

#include "geometry2d/EdgeTools.h"

// Builds a closed loop with a wavy edge. The radius swings nine times a turn between 1.7 and 2.3,
// so with enough corners the outline is not convex. The first corner is at the top, at center +
// {0, 2}, and is not repeated at the end.
static EdgeStripInfo Flower(Vec2 center, int corners) {
	EdgeStripInfo loop;
	for (int i = 0; i < corners; i++) {
		const float angle = 6.2831853f * float(i) / float(corners);
		loop.points.push_back(center + Vec2{Sin(angle), Cos(angle)} * (2 + 0.3f * Sin(angle * 9)));
	}
	return loop;
}

static void Ours(benchmark::State& state, BooleanMode mode) {
	// The centers are about 2.04 apart and no radius is below 1.7, so the two loops overlap and
	// their outlines cross. Peer uses the same two shapes, which keeps the times comparable.
	const std::vector first = {Flower({-1, 0}, int(state.range(0)))}, second = {Flower({1, 0.4f}, int(state.range(0)))};
	std::vector<EdgeStripInfo> result;
	for (auto _ : state) {
		EdgeTools::MergeDualListWithMode(mode, first, second, result);
		benchmark::DoNotOptimize(result.data());
	}
}

static void Peer(benchmark::State& state, ClipperLib::ClipType type) {
	const auto path = [](const EdgeStripInfo& loop) {
		ClipperLib::Path path;
		// ClipperLib works on integers, so coordinates are kept in millionths: 1.7 becomes about
		// 1,700,000, and the cast cuts off the rest.
		for (Vec2 p : loop.points) path.emplace_back(ClipperLib::cInt(p.x * 1e6), ClipperLib::cInt(p.y * 1e6));
		return path;
	};
	// The conversion to integers happens before the loop and is not part of the peer's time.
	const ClipperLib::Path first = path(Flower({-1, 0}, int(state.range(0))));
	const ClipperLib::Path second = path(Flower({1, 0.4f}, int(state.range(0))));
	ClipperLib::Paths result;
	for (auto _ : state) {
		// A Clipper collects the paths added to it, so each iteration needs a new one. Creating
		// and filling it is timed as well.
		ClipperLib::Clipper clipper;
		clipper.AddPath(first, ClipperLib::ptSubject, true);
		clipper.AddPath(second, ClipperLib::ptClip, true);
		clipper.Execute(type, result, ClipperLib::pftNonZero, ClipperLib::pftNonZero);
		benchmark::DoNotOptimize(result.data());
	}
}

BENCHMARK_CAPTURE(Ours, Merge, BooleanMode::Merge)
	->Name("geometry2d/merge two loops of N edges")
	->Arg(10)
	->Arg(100)
	->Arg(1000);
BENCHMARK_CAPTURE(Peer, Merge, ClipperLib::ctUnion)
	->Name("geometry2d/the same by ClipperLib (merge)")
	->Arg(10)
	->Arg(100)
	->Arg(1000);
BENCHMARK_CAPTURE(Ours, Drill, BooleanMode::Drill)
	->Name("geometry2d/drill two loops of N edges")
	->Arg(10)
	->Arg(100)
	->Arg(1000);
BENCHMARK_CAPTURE(Peer, Drill, ClipperLib::ctDifference)
	->Name("geometry2d/the same by ClipperLib (drill)")
	->Arg(10)
	->Arg(100)
	->Arg(1000);
