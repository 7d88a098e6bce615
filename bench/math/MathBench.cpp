/*
 * Times two building blocks on their own: evaluating a spline, and drawing random numbers. The
 * draws come in three variants, of which the bare generator is the yardstick for the seeded float
 * and integer, so those results are to be read together.
 */
#include "math/GameSpline.h"
#include "math/random/RandomStates.h"

#include <benchmark/benchmark.h>

// Samples a tunnel path for position and rotation. The target is 1,000,000 samples per second.
static void PathSamples(benchmark::State& state) {
	std::vector<Vec3> pos{{0, 0, -5}};
	std::vector<Quat> rot{Quat()};
	// Adds seven points to the first, each 5 units further along the current direction, and turns
	// the direction a little each time. The second point is at the origin, and the path bends from
	// there.
	for (int i = 0; i < 7; i++) {
		pos.push_back(pos.back() + rot.back() * Vec3{0, 0, 5});
		rot.push_back(rot.back() * Euler({3, 4, 5}));
	}
	GameSpline path;
	path.NewDualSpline(pos, rot);
	GameSplinePoint point;
	float at = 0;
	for (auto _ : state) {
		path.Evaluate(at, point);
		benchmark::DoNotOptimize(point);
		// Walks along the path in steps of 0.01 and starts over. The test comes before the
		// addition, so the position can exceed 1 by up to one step.
		at = at < 1 ? at + 0.01f : 0;
	}
	// Lets the library print items per second, which can be compared with the target directly.
	state.SetItemsProcessed(state.iterations());
}
BENCHMARK(PathSamples)->Name("math/path samples with rotation (aim: 1M a second)");

// A seeded draw may take twice as long as the bare generator.
static void BareGenerator(benchmark::State& state) {
	RecyclableRandomStates states;
	// The generator is looked up once, outside the loop, while Range is given its key on every
	// draw.
	MotherState& mother = states[RandomGenerator::Walls_1st];
	for (auto _ : state) benchmark::DoNotOptimize(mother.NextUInt32());
}
BENCHMARK(BareGenerator)->Name("math/bare multiply-with-carry");

static void SeededDraws(benchmark::State& state) {
	RecyclableRandomStates states;
	for (auto _ : state) benchmark::DoNotOptimize(states.Range(RandomGenerator::Walls_1st, 2.0f, 5.0f));
}
BENCHMARK(SeededDraws)->Name("math/seeded float (aim: twice the bare generator)");

static void SeededIntegers(benchmark::State& state) {
	RecyclableRandomStates states;
	for (auto _ : state) benchmark::DoNotOptimize(states.Range(RandomGenerator::Walls_1st, -3, 7));
}
BENCHMARK(SeededIntegers)->Name("math/seeded integer (aim: twice the bare generator)");
