#include "engine/base/PerApp.h"
#include "math/random/RandomStates.h"

#include <cmath>
#include <gtest/gtest.h>

constexpr RandomGenerator WALLS = RandomGenerator::Walls_1st, BOSS = RandomGenerator::Boss_Move_1;

// Every seeded level depends on these values.
TEST(RandomTest, SeedsGiveTheKnownStreams) {
	const std::pair<int, std::array<uint32_t, 5>> streams[] = {
		{0, {1445749771u, 2509506533u, 1448685498u, 3417165405u, 488436217u}},
		{1, {3672204162u, 2131177473u, 2518281962u, 733136712u, 3115709642u}},
		{10, {875391622u, 4229417661u, 1901316458u, 140913033u, 4017855371u}},
		{-5, {3479021168u, 102959000u, 2712865486u, 1694229915u, 1342306334u}}};
	for (const auto& [seed, draws] : streams) {
		MotherState state;
		EXPECT_EQ(state.NextUInt32(), 0u);
		state.initSeed(seed);
		for (uint32_t draw : draws) EXPECT_EQ(state.NextUInt32(), draw) << seed;
	}
	EXPECT_EQ(RecyclableRandomStates().nextUInt32(BOSS), 875391622u); // each stream is seeded with its index
}

TEST(RandomTest, DrawsFromSeedZero) {
	const auto fresh = [] { return RecyclableRandomStates(); };
	EXPECT_EQ(fresh().Range(WALLS, -3, 7), 1);
	EXPECT_EQ(fresh().RangeInt1024(WALLS), 596);
	EXPECT_EQ(fresh().Float01(WALLS), 0.33661485f);
	EXPECT_EQ(fresh().Range(WALLS, 2.0f, 5.0f), 3.0098445f);
}

TEST(RandomTest, EachCallTakesItsNumberOfDraws) {
	struct Case {
		const char* name;
		int draws;
		void (*call)(RecyclableRandomStates&);
	};
	const Case cases[] = {
		{"int range of one", 1, [](auto& r) { EXPECT_EQ(r.Range(WALLS, 5, 5), 5); }},
		{"empty int range", 1, [](auto& r) { EXPECT_EQ(r.Range(WALLS, 5, 4), 5); }},
		{"float range", 1, [](auto& r) { r.Range(WALLS, 1.0f, 2.0f); }},
		{"point", 3, [](auto& r) { r.Vector3_11(WALLS); }},
		{"fitted", 1, [](auto& r) { r.RangeQuantizedFitted(WALLS, 1, 9, 0.5f); }},
		{"no step fits", 1, [](auto& r) { EXPECT_EQ(r.RangeQuantizedFitted(WALLS, 1.1f, 1.2f, 2), 1.1f); }},
		{"no spacing", 1, [](auto& r) { EXPECT_EQ(r.RangeQuantizedSpacing(WALLS, 3, 3, 1), 3); }},
		{"centered", 1, [](auto& r) { r.Float01_Quantized_Centered(WALLS, 4); }},
		{"never", 1, [](auto& r) { EXPECT_FALSE(r.Probability(WALLS, 0)); }},
		{"always", 1, [](auto& r) { EXPECT_TRUE(r.Probability(WALLS, 100)); }},
		{"stored", 150, [](auto& r) { r.StoreFloatRange(WALLS, 0, 1, 150); }}};
	for (const Case& c : cases) {
		RecyclableRandomStates called, drawn;
		c.call(called);
		for (int i = 0; i < c.draws; i++) drawn.nextUInt32(WALLS);
		EXPECT_EQ(called.nextUInt32(WALLS), drawn.nextUInt32(WALLS)) << c.name;
		EXPECT_EQ(called.nextUInt32(BOSS), drawn.nextUInt32(BOSS)) << c.name;
	}
}

TEST(RandomTest, QuantizedDrawsMeetTheirSteps) {
	RecyclableRandomStates states;
	std::array<int, 4> middles{};
	for (int i = 0; i < 4000; i++) {
		const float middle = states.Float01_Quantized_Centered(WALLS, 4) * 8; // 1, 3, 5 or 7
		ASSERT_EQ(middle, std::round(middle));
		middles.at(int(middle) / 2)++;
		const float fitted = states.RangeQuantizedFitted(WALLS, 1, 4, 0.5f);
		ASSERT_TRUE(fitted >= 1.5f && fitted <= 4 && fitted * 2 == std::round(fitted * 2)) << fitted;
	}
	for (int count : middles) EXPECT_GT(count, 800);
}

TEST(RandomTest, StoredFloatsShareOneRing) {
	RecyclableRandomStates states, again;
	states.StoreFloatRange(WALLS, 0, 1, 150);
	std::vector<float> draws(150);
	for (float& draw : draws) draw = again.Range(WALLS, 0.0f, 1.0f);
	EXPECT_EQ(RecyclableRandomStates::StoredFloat(0), draws[100]);
	EXPECT_EQ(RecyclableRandomStates::StoredFloat(100), draws[100]);
	EXPECT_EQ(RecyclableRandomStates::StoredFloat(-1), draws[99]);
	DropPerApp();
}

TEST(RandomTest, TheCurrentStreamsOutliveTheirMode) {
	auto mode = std::make_shared<RecyclableRandomStates>();
	mode->InitSeed(WALLS, 10);
	RandomCurrent::SetGenerator(std::move(mode));
	EXPECT_EQ(RandomCurrent::generator().nextUInt32(WALLS), 875391622u);
	DropPerApp();
	EXPECT_EQ(RandomCurrent::generator().nextUInt32(BOSS), 875391622u);
	DropPerApp();
}
