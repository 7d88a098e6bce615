#include "core/runtime/Singleton.h"
#include "engine/objects/Describe.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

namespace {
class Catalogue : public Singleton<Catalogue> {
	COMPONENT(Catalogue, Singleton)
public:
	int prepared = 0;
	void initSingleton() override {
		if (!IsInitialized()) ++prepared; // subclasses may guard themselves like this
	}
	void LeaveWhenReady() { singletonMode = SingletonInitMode::DestroyGameObject; }
};
DESCRIBE(Catalogue, (), ())

class SingletonTest : public testing::Test {
protected:
	Catalogue& Make() { return SceneObject::New("catalogue")->Add<Catalogue>(); }
	TestApp app;
};
}

TEST_F(SingletonTest, IsPreparedOnFirstUse) {
	EXPECT_TRUE(Catalogue::instance() == nullptr);
	Catalogue& one = Make();
	EXPECT_FALSE(Catalogue::IsInitialized());
	EXPECT_EQ(Catalogue::instance()->prepared, 1);
	app.Step();
	EXPECT_EQ(one.prepared, 1);
}

TEST_F(SingletonTest, TheFirstOneStays) {
	Catalogue& first = Make();
	const Ref<SceneObject> second = &Make().Owner();
	app.Step();
	EXPECT_TRUE(second->IsDestroyed());
	EXPECT_EQ(Catalogue::instance().Get(), &first);
}

TEST_F(SingletonTest, ItsDataOutlivesItsObject) {
	Make().LeaveWhenReady();
	app.Step(2);
	EXPECT_TRUE(Scenes::FindFirst<Catalogue>() == nullptr);
	EXPECT_EQ(Catalogue::instance()->prepared, 1);
	Make(); // a duplicate
	app.Step(2);
	EXPECT_TRUE(Scenes::FindFirst<Catalogue>() == nullptr);
}
