#include "core/runtime/Singleton.h"
#include "engine/objects/Describe.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

namespace {
class Catalog : public Singleton<Catalog> {
	COMPONENT(Catalog, Singleton)
public:
	int prepared = 0;
	void initSingleton() override {
		if (!IsInitialized()) ++prepared; // subclasses may guard themselves like this
	}
	void LeaveWhenReady() { singletonMode = SingletonInitMode::DestroyGameObject; }
};
DESCRIBE(Catalog, (), ())

class SingletonTest : public testing::Test {
protected:
	Catalog& Make() { return SceneObject::New("catalog")->Add<Catalog>(); }
	TestApp app;
};
} // namespace

TEST_F(SingletonTest, IsPreparedOnFirstUse) {
	EXPECT_TRUE(Catalog::instance() == nullptr);
	Catalog& one = Make();
	EXPECT_FALSE(Catalog::IsInitialized());
	EXPECT_EQ(Catalog::instance()->prepared, 1);
	app.Step();
	EXPECT_EQ(one.prepared, 1);
}

TEST_F(SingletonTest, TheFirstOneStays) {
	Catalog& first = Make();
	const Ref<SceneObject> second = &Make().Owner();
	app.Step();
	EXPECT_TRUE(second->IsDestroyed());
	EXPECT_EQ(Catalog::instance().Get(), &first);
}

TEST_F(SingletonTest, ItsDataOutlivesItsObject) {
	Make().LeaveWhenReady();
	app.Step(2);
	EXPECT_TRUE(Scenes::FindFirst<Catalog>() == nullptr);
	EXPECT_EQ(Catalog::instance()->prepared, 1);
	Make(); // a duplicate
	app.Step(2);
	EXPECT_TRUE(Scenes::FindFirst<Catalog>() == nullptr);
}
