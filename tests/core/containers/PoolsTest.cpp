#include "core/containers/Recyclable.h"

#include <gmock/gmock.h>
#include <stdexcept>

using testing::ElementsAre;

namespace {
class PoolsTest : public testing::Test {
protected:
	~PoolsTest() override { DropPerApp(); }
};

// A rim that shares its outline, as rim setups do.
struct Outline : Pooled<Outline> {
	int resets = 0;
	void recycle() { ++resets; }
	int Holders() const { return ReferenceCount; }
};
struct Rim : Pooled<Rim> {
	CountedRef<Outline> outline_Shared;
	void recycle() { outline_Shared = nullptr; }
};
} // namespace

TEST_F(PoolsTest, TheLongestIdleComesBackFirst) {
	ObjectPool<Outline>& pool = Outline::Pool();
	Outline *a = pool.Get(), *b = pool.Get(), *c = pool.Get();
	for (Outline* outline : {b, c, a}) pool.Release(outline);
	EXPECT_EQ(pool.Get(), b);
	EXPECT_EQ(pool.Get(), c);
	pool.Release(b);
	EXPECT_EQ(pool.Get(), a);
	EXPECT_EQ(pool.Get(), b);
	EXPECT_NE(pool.Get(), c);
	pool.Release(nullptr);
	EXPECT_EQ(pool.IdleCount(), 0);

	pool.Warmup(50);
	EXPECT_EQ(pool.IdleCount(), 50);
	pool.Warmup(20);
	EXPECT_EQ(pool.IdleCount(), 50);
}

TEST_F(PoolsTest, ASecondReleaseIsNoticed) {
	std::string logged;
	auto before = Log::Listen([&](Log::Level, const std::string& line) { logged = line; });
	Outline* outline = Outline::Pool().Get();
	outline->Recycle();
	EXPECT_EQ(logged, "");
	outline->Recycle();
	EXPECT_NE(logged.find("Released twice"), logged.npos);
	Log::Listen(before);
	EXPECT_EQ(outline->resets, 1);
	EXPECT_NE(Outline::Pool().Get(), Outline::Pool().Get());
}

TEST_F(PoolsTest, AFailingResetIsLoggedAndStillQueues) {
	std::string logged;
	auto before = Log::Listen([&](Log::Level, const std::string& line) { logged = line; });
	ObjectPool<Outline> pool(nullptr, [](Outline&) { throw std::runtime_error("reset"); });
	Outline* outline = pool.Get();
	pool.Release(outline);
	Log::Listen(before);
	EXPECT_THAT(logged, testing::StartsWith("reset"));
	EXPECT_EQ(pool.Get(), outline);
}

TEST_F(PoolsTest, TheLastHolderRecycles) {
	Outline* outline = Outline::Pool().Get();
	Rim* rims[] = {Rim::Pool().Get(), Rim::Pool().Get()};
	for (Rim* rim : rims) rim->outline_Shared = outline;
	EXPECT_EQ(outline->Holders(), 2);
	rims[0]->Recycle();
	EXPECT_EQ(outline->resets, 0);
	rims[1]->outline_Shared = outline; // held already
	rims[1]->outline_Shared = CountedRef<Outline>(rims[1]->outline_Shared);
	EXPECT_EQ(outline->resets, 0);

	CountedRef<Rim> holder = rims[1];
	holder = nullptr; // recycles the rim, and with it the outline
	EXPECT_EQ(outline->resets, 1);
	EXPECT_EQ(outline->Holders(), 0);
}

TEST_F(PoolsTest, HoldersMayOutliveThePoolAtTheEnd) {
	Rim* rim = Rim::Pool().Get();
	rim->outline_Shared = Outline::Pool().Get(); // this pool is created later, so destroyed first

	// The same for an object that outlives the app, so that a touch shows without a sanitizer.
	struct Witness : Recyclable {
		int Holders() const { return ReferenceCount; }
	} witness;
	PerApp<CountedRef<Witness>>() = &witness;
	DropPerApp();
	EXPECT_EQ(witness.Holders(), 1) << "a holder touched its object, which may be gone by then";
}

TEST_F(PoolsTest, ListsStartEmptyAndKeepTheirCapacity) {
	const int* storage;
	{
		PooledList<int> list(40);
		EXPECT_EQ(list->capacity(), 50u);
		list->assign({1, 2, 3});
		storage = list->data();
		PooledList<int> other;
		EXPECT_NE(&*other, &*list);
		other->push_back(4);
		std::swap(other, list);
		EXPECT_THAT(*other, ElementsAre(1, 2, 3));
	}
	PooledList<int> again;
	EXPECT_TRUE(again->empty());
	EXPECT_EQ(again->data(), storage);
}

TEST_F(PoolsTest, WarmingEndsWithItsScope) {
	try {
		const GlobalPoolWarmingMode outer;
		{
			const GlobalPoolWarmingMode inner;
		}
		EXPECT_TRUE(GlobalPoolWarmingMode::IsOn());
		throw std::runtime_error("in a warm-up step");
	} catch (const std::exception&) {
	}
	EXPECT_FALSE(GlobalPoolWarmingMode::IsOn());
}
