#include "extras/core/Reflection.h"

#include "extras/core/ByteArrays.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

using namespace ExtensionsReflection;
using namespace ZELSerializers::Data;

using namespace ZELReflection;

namespace {
class Reflected : public Component {
	COMPONENT(Reflected, Component)
public:
	float speed = 3;
	static int Twice(int value) { return 2 * value; }

private:
	void SpeedUp(int amount) { speed += float(amount); }
};
DESCRIBE(Reflected, (speed), (SpeedUp))
const StaticMethod twice("Reflected", "Twice", &Reflected::Twice);

struct ReflectionTest : testing::Test {
	TestApp app;
	Reflected& one = SceneObject::New()->Add<Reflected>();
};
} // namespace

TEST_F(ReflectionTest, FieldsByName) {
	EXPECT_EQ(SetMemberValue(one, "speed", 5.0f), 3);
	EXPECT_EQ(one.speed, 5);
	EXPECT_THROW(GetMemberValue<int>(one, "speed"), std::invalid_argument);
	EXPECT_THROW(GetMemberValue<float>(one, "height"), std::invalid_argument);

	FastField::GetSetFieldDelegate<Reflected, float>("speed")(one, 7.5f);
	EXPECT_EQ((FastField::GetGetFieldDelegate<Reflected, float, int>("speed")(one)), 7);
	EXPECT_THROW((FastField::GetGetFieldDelegate<Reflected, float>("height")), std::invalid_argument);
}

TEST_F(ReflectionTest, FunctionsByName) {
	createNonStaticDelegate(one, "Reflected", "SpeedUp")({.number = 2});
	EXPECT_EQ(one.speed, 5);
	EXPECT_FALSE(createNonStaticDelegate(one, "Reflected", "speedup"));
	EXPECT_FALSE(createNonStaticDelegate(one, "Camera", "SpeedUp"));

	EXPECT_EQ(findStaticMethodByName<int(int)>("Reflected", "Twice"), &Reflected::Twice);
	EXPECT_FALSE(findStaticMethodByName<int(int)>("Unknown", "Twice"));
	EXPECT_FALSE(findStaticMethodByName<int(float)>("Reflected", "Twice"));
}

TEST(ByteArraysTest, ValuesRoundTripAndMismatchesFail) {
	const std::vector<uint8_t> bytes = StructToByteArray(7, 2.5);
	int whole = 0;
	double fraction = 0;
	EXPECT_TRUE(ByteArrayToStruct(bytes, whole, fraction));
	EXPECT_EQ(whole + fraction, 9.5);
	EXPECT_FALSE(ByteArrayToStruct(std::span(bytes).first(10), whole, fraction));
	EXPECT_FALSE(ByteArrayToStruct(bytes, fraction, whole));
}
