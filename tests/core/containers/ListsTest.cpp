#include "core/containers/ArrayList2.h"
#include "core/containers/DictionaryList.h"
#include "core/containers/OrderedMap.h"
#include "core/containers/RollerPool.h"
#include "engine/base/Math.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(ArraysTest, ResizesOnlyOnAnotherLength) {
	std::vector<int> array = {1, 2, 3};
	EXPECT_FALSE(Arrays::ResizeArray_Discard(array, 3));
	EXPECT_THAT(array, ElementsAre(1, 2, 3));
	EXPECT_TRUE(Arrays::ResizeArray_Keep(array, 4));
	EXPECT_THAT(array, ElementsAre(1, 2, 3, 0));
	EXPECT_FALSE(Arrays::ResizeArray_Discard_Capacity(array, 2));
	Arrays::ResizeArray_AppendTo(array, array);
	EXPECT_THAT(array, ElementsAre(1, 2, 3, 0, 1, 2, 3, 0));
	EXPECT_TRUE(Arrays::ResizeArray_Discard(array, 2));
	EXPECT_THAT(array, ElementsAre(0, 0));

	Arrays::ResizeArray_Discard_Capacity(array, 39, 40);
	EXPECT_EQ(array.size(), 40u);
	Arrays::ResizeArray_Discard_Capacity(array, 40, 40);
	EXPECT_EQ(array.size(), 80u);
}

TEST(ArrayList2Test, StaleElementsStayReadablePastTheCount) {
	ArrayList2<int> list;
	EXPECT_EQ(list.Capacity(), 12);
	EXPECT_EQ(list[5], 0);
	EXPECT_EQ(list[5000], 0);
	EXPECT_THROW(list[-1], std::out_of_range);
	list.Add(7, 8, 9);
	list.Clear();
	EXPECT_EQ(list[1], 8);
	list.Set(4, 5);
	EXPECT_THAT(std::vector<int>(list.begin(), list.end()), ElementsAre(7, 8, 9, 0, 5));
	list.RemoveRange(-3, 2);
	EXPECT_THAT(std::vector<int>(list.begin(), list.end()), ElementsAre(9, 0, 5));
	list.RemoveRange(1, 100);
	EXPECT_EQ(list.Count(), 1);
}

TEST(ArrayList2Test, CapacityDependsOnlyOnTheOperations) {
	ArrayList2<int> indices;
	ArrayList2<Vec3> points;
	const auto onBoth = [&](auto operation) {
		operation(indices);
		operation(points);
	};
	const auto add = [&](int index) {
		indices.Add(index);
		points.Add({});
	};
	for (int i = 0; i < 11; ++i) add(i);
	EXPECT_EQ(indices.Capacity(), 12);
	add(11);
	EXPECT_EQ(indices.Capacity(), 114);
	onBoth([]<class T>(ArrayList2<T>& list) {
		list.Append(list);
		list.Set(500, T{});
		list.Add(T{}, T{}, T{});
	});
	EXPECT_EQ(indices.Capacity(), points.Capacity());
	EXPECT_EQ(indices.Count(), 504);
	EXPECT_EQ(indices[12], 0);
	EXPECT_EQ(indices[23], 11);

	indices.StripEndBuffer();
	EXPECT_EQ(indices.Capacity(), 504);
	const std::vector<int> twelve(12, 1), thirteen(13, 1);
	ArrayList2<int> copy;
	copy.CopyFrom(twelve);
	EXPECT_EQ(copy.Capacity(), 12);
	copy.CopyFrom(thirteen);
	EXPECT_EQ(copy.Capacity(), 15);
	copy.FillUnusedBuffer(4);
	EXPECT_EQ(copy.GetRawArray()[14], 4);
}

TEST(DictionaryListTest, TheLastItemFillsTheHole) {
	DictionaryList<char> list;
	for (const char c : {'a', 'b', 'c', 'd'}) list.Add(c);
	EXPECT_TRUE(list.Remove('b'));
	EXPECT_THAT(list.GetRawList(), ElementsAre('a', 'd', 'c'));
	EXPECT_EQ(list.IndexOf('d'), 1);
	EXPECT_FALSE(list.Remove('b'));
	EXPECT_THROW(list.Add('a'), std::invalid_argument);
	EXPECT_THROW(list.Set(0, 'c'), std::invalid_argument);
	EXPECT_THROW(list.RemoveAt(3), std::out_of_range);
	list.Set(1, 'x');
	EXPECT_FALSE(list.Contains('d'));
	list.AppendFromList({'x', 'y', 'y'});
	EXPECT_THAT(list.GetRawList(), ElementsAre('a', 'x', 'c', 'y'));
}

TEST(DictionaryListTest, PairsAreItems) {
	DictionaryList<Int2> edges;
	edges.Add({1, 2});
	EXPECT_TRUE(edges.TryAdd({2, 1}));
	EXPECT_FALSE(edges.TryAdd({1, 2}));
}

// Compares the hash index with a linear search over thousands of random operations.
TEST(DictionaryListTest, TheIndexNeverLosesAnItem) {
	DictionaryList<int> list;
	std::vector<int> expected;
	uint32_t seed = 1;
	for (int step = 0; step < 20000; ++step) {
		seed = seed * 1664525 + 1013904223;
		const int item = seed >> 23;
		const auto found = std::find(expected.begin(), expected.end(), item);
		ASSERT_EQ(list.Contains(item), found != expected.end());
		if (found == expected.end()) {
			list.Add(item);
			expected.push_back(item);
		} else {
			list.Remove(item);
			*found = expected.back();
			expected.pop_back();
		}
		ASSERT_EQ(list.GetRawList(), expected);
	}
}

static std::string Keys(const OrderedMap<std::string, int>& map) {
	std::string keys;
	for (const auto& [key, value] : map) keys += key;
	return keys;
}

TEST(OrderedMapTest, IteratesInInsertionOrder) {
	OrderedMap<std::string, int> map = {{"a", 1}, {"b", 2}, {"c", 3}, {"d", 4}};
	map.AddReplace("b", 20);
	EXPECT_EQ(Keys(map), "abcd");
	EXPECT_EQ(map.At("b"), 20);

	map.TryRemove("a");
	map.TryRemove("c");
	map.AddReplace("b", 21); // also while the map has gaps
	EXPECT_EQ(Keys(map), "bd");
	map.Add("x", 5);
	map.Add("y", 6);
	map.Add("z", 7);
	EXPECT_EQ(Keys(map), "ybxdz");

	map.Clear();
	map["q"] = 1;
	map["p"];
	EXPECT_EQ(Keys(map), "qp");
}

TEST(OrderedMapTest, AnswersForMissingKeys) {
	OrderedMap<std::string, int> map;
	EXPECT_EQ(map.AnyValue(), 0);
	map.Add("default", 3);
	EXPECT_FALSE(map.TryAdd("default", 4));
	EXPECT_THROW(map.Add("default", 4), std::invalid_argument);
	EXPECT_EQ(map.GetOrDefaultKey<std::string>("none", "default"), 3);
	EXPECT_EQ(map.GetOrValue("none", 8), 8);
	EXPECT_THROW(map.At("none"), std::out_of_range);
	EXPECT_FALSE(map.TryRemove("none"));
	EXPECT_TRUE(map.IsKeyAndValue("default", 3));
}

TEST(OrderedMapTest, EntriesMayBeRemovedDuringIteration) {
	OrderedMap<int, int> map;
	for (int i = 0; i < 10; ++i) map.Add(i, i);
	for (const auto& [key, value] : map) {
		if (value % 2) map.TryRemove(int(key));
	}
	EXPECT_THAT(map.ToKeyArray(), ElementsAre(0, 2, 4, 6, 8));
}

TEST(RollerPoolTest, CountsWhatWasWrittenSinceTheReset) {
	RollerPool<int> ring(3);
	std::vector<int> written;
	ring.SetNext(1);
	ring.SetNext(2);
	ring.CopyTo(written);
	EXPECT_THAT(written, ElementsAre(1, 2));
	EXPECT_EQ(ring.Previous(), 1);
	ring.SetNext(3);
	EXPECT_EQ(ring.FilledCount(), 0);
	EXPECT_EQ(ring.Peek(), 3);
	EXPECT_EQ(ring.Previous(), 2);

	RollerPool<int> turns(2);
	EXPECT_EQ(&turns.Get(), &turns[0]);
	EXPECT_EQ(&turns.Get(), &turns[1]);
	EXPECT_EQ(&turns.Get(), &turns[0]);
	ring.SetNext(4);
	ring.SetNext(5);
	ring.CopyFrom(turns); // shorter than the current write position
	ring.SetNext(6);
	EXPECT_EQ(ring.Peek(), 6);
}
