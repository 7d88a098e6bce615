// OrderedMap lookups against std::unordered_map. The aim is at most 1.5 times its time.
#include "core/containers/OrderedMap.h"

#include <benchmark/benchmark.h>
#include <string>
#include <unordered_map>

// Keys with a common prefix, so that comparing two of them has to reach the digits. Their number
// is a power of two, which lets the lookups wrap with a mask.
static std::vector<std::string> Names() {
	std::vector<std::string> names;
	for (int i = 0; i < 256; ++i) names.push_back("enemy_" + std::to_string(i * 7919));
	return names;
}

static void OrderedMap_FindText(benchmark::State& state) {
	const auto names = Names();
	OrderedMap<std::string, int> map;
	for (const auto& name : names) map.Add(name, 1);
	size_t i = 0;
	// Each lookup hits, so the result can be dereferenced. Passing on the value keeps the compiler
	// from dropping the lookup.
	for (auto _ : state) benchmark::DoNotOptimize(*map.Find(names[i++ & 255]));
}
// Results are listed in order of registration, so the counterpart must be registered next for this
// name to hold.
BENCHMARK(OrderedMap_FindText)->Name("core/ordered map string lookup (aim: 1.5 times the next one)");

// Uses the same keys in the same order, so that just the container differs.
static void UnorderedMap_FindText(benchmark::State& state) {
	const auto names = Names();
	std::unordered_map<std::string, int> map;
	for (const auto& name : names) map.emplace(name, 1);
	size_t i = 0;
	for (auto _ : state) benchmark::DoNotOptimize(map.find(names[i++ & 255])->second);
}
BENCHMARK(UnorderedMap_FindText)->Name("core/std::unordered_map string lookup");

static void OrderedMap_FindNumber(benchmark::State& state) {
	OrderedMap<int, int> map;
	// The keys lie 7919 apart rather than in a row; the largest, 4095 * 7919, still fits an int.
	for (int i = 0; i < 4096; ++i) map.Add(i * 7919, i);
	int i = 0;
	for (auto _ : state) benchmark::DoNotOptimize(*map.Find((i++ & 4095) * 7919));
}
BENCHMARK(OrderedMap_FindNumber)->Name("core/ordered map integer lookup (aim: 1.5 times the next one)");

static void UnorderedMap_FindNumber(benchmark::State& state) {
	std::unordered_map<int, int> map;
	for (int i = 0; i < 4096; ++i) map.emplace(i * 7919, i);
	// The key is computed inside the timed loop here too, which adds the same cost to both sides.
	int i = 0;
	for (auto _ : state) benchmark::DoNotOptimize(map.find((i++ & 4095) * 7919)->second);
}
BENCHMARK(UnorderedMap_FindNumber)->Name("core/std::unordered_map integer lookup");
