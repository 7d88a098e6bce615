#include "core/helpers/ExtensionsList.h"
#include "core/helpers/QuickSort.h"

#include <gmock/gmock.h>

using namespace ExtensionsList;
using testing::ElementsAre;
using testing::IsEmpty;

static std::vector<int> Ten() { return {0, 1, 2, 3, 4, 5, 6, 7, 8, 9}; }

TEST(ExtensionsListTest, WrapsAndClampsIndices) {
	const std::vector<int> list = {10, 11, 12}, none;
	EXPECT_EQ(GetModIndex(list, -1), 12);
	EXPECT_EQ(GetModIndex(list, 3), 10);
	EXPECT_EQ(GetIndexClampped(list, 7), 12);
	EXPECT_EQ(GetIndexClampped(list, -5), 10);
	EXPECT_EQ(GetFromBack(list, 2), 10);
	EXPECT_THROW(GetFromBack(list, 3), std::out_of_range);
	EXPECT_EQ(GetModIndex(none, 4) + GetIndexClampped(none, 4) + LastOrNull(none) + FirstOrNull(none), 0);
}

TEST(ExtensionsListTest, KeepRangeTakesAnyBounds) {
	const std::tuple<int, int, std::vector<int>> CASES[] = {
		{2, 5, {2, 3, 4}}, {5, 2, {2, 3, 4}}, {7, 20, {7, 8, 9}}, {10, 12, {}},
		{11, 12, {}},      {-3, -1, {}},      {3, 3, {}},         {-2, 1, {0}},
	};
	for (const auto& [start, end, kept] : CASES) {
		std::vector<int> list = Ten();
		KeepRange(list, start, end);
		EXPECT_EQ(list, kept) << start << " to " << end;
	}
}

TEST(ExtensionsListTest, TrimsAndRolls) {
	std::vector<int> list = Ten();
	KeepLast(list, 4);
	EXPECT_THAT(list, ElementsAre(6, 7, 8, 9));
	TryRemoveRange(list, 3, 90);
	RollElements(list, -1);
	EXPECT_THAT(list, ElementsAre(7, 8, 6));
	RollElements(list, 5);
	EXPECT_THAT(list, ElementsAre(8, 6, 7));
	RemoveFromIndex(list, 0);
	EXPECT_THAT(list, IsEmpty());
	RollElements(list, 1);
	EXPECT_FALSE(RemoveLast(list));

	std::vector<char> letters = {'a', 'b', 'a', 'c', 'b'};
	RemoveDuplicates(letters);
	EXPECT_THAT(letters, ElementsAre('a', 'b', 'c'));

	std::vector<int> block = {1, 2, 0, 0, 0, 0, 9};
	FillUpWithDuplicates<int>(block, 2);
	EXPECT_THAT(block, ElementsAre(1, 2, 1, 2, 1, 2, 9));
}

TEST(ExtensionsListTest, GrowsInWholeSteps) {
	std::vector<int> list(17), five(5);
	list.reserve(20);
	Append(list, five);
	EXPECT_EQ(list.size(), 22u);
	EXPECT_EQ(list.capacity(), 40u);
}

namespace {
struct Hit {
	char name;
	float distance;
	float CompareValue() const { return distance; }
};
} // namespace

static std::string Sorted(std::vector<Hit> hits) {
	QuickSort(hits);
	std::string names;
	for (const Hit& hit : hits) names += hit.name;
	return names;
}

// The order of equal hits decides which of them a shot strikes.
TEST(QuickSortTest, EqualKeysKeepTheKnownOrder) {
	EXPECT_EQ(Sorted({{'A', 2}, {'B', 1}, {'C', 2}}), "BCA");
	EXPECT_EQ(Sorted({{'A', 1}, {'B', 1}, {'C', 1}, {'D', 1}}), "CDAB");
	EXPECT_EQ(Sorted({{'A', 3}, {'B', 1}, {'C', 2}}), "BCA");
	EXPECT_EQ(Sorted({{'A', 1}}), "A");
	EXPECT_EQ(Sorted({}), "");
}

TEST(QuickSortTest, SortsAnyLength) {
	std::vector<Hit> hits;
	uint32_t seed = 7;
	for (int i = 0; i < 3000; ++i) {
		seed = seed * 1664525 + 1013904223;
		hits.push_back({'x', float(seed >> 22)});
	}
	QuickSort(hits);
	EXPECT_TRUE(std::is_sorted(hits.begin(), hits.end(), [](Hit a, Hit b) { return a.distance < b.distance; }));
}
