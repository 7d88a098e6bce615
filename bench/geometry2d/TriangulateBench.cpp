/*
 * Times the triangulation of a single star-like outline, which is built once before the loop and
 * stays the same.
 */
#include <benchmark/benchmark.h>

#include "geometry2d/Triangulate2D.h"

static void TriangulateOutline(benchmark::State& state) {
	std::vector<Vec2> outline;
	for (int i = 0; i < state.range(0); i++) {
		const float angle = 6.2831853f * float(i) / float(state.range(0));
		// The radius swings 25 times a turn between 1.1 and 2.9. With 100 points that is four per
		// spike: radius 2, 2.9, 2, 1.1.
		outline.push_back(Vec2{Sin(angle), Cos(angle)} * (2 + 0.9f * Sin(angle * 25)));
	}
	std::vector<int> triangles;
	for (auto _ : state) benchmark::DoNotOptimize(Triangulate2D::Triangulate(outline, triangles));
}
BENCHMARK(TriangulateOutline)
	->Name("geometry2d/triangulate N points (aim for 1000: 5 ms)")
	->Arg(100)
	->Arg(1000)
	->Unit(benchmark::kMicrosecond);
