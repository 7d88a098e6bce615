#include "extras/core/HelperFuncs.h"
#include "extras/core/Platform.h"
#include "extras/core/Reflection.h"
#include "extras/core/TextExtras.h"
#include "extras/core/ValueFilter.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(TextExtrasTest, FractionsAreRounded) {
	const std::tuple<float, int, int, const char*> CASES[] = {
		{1, 2, 0, "1.00"},           {0.96f, 1, 0, "1.0"},    {100.1f, 1, 0, "100.1"}, {1.05f, 2, 0, "1.05"},
		{-0.25f, 2, 0, "-0.25"},     {0.125f, 3, 0, "0.125"}, {1.5f, 2, 3, "001.50"},  {-0.5f, 1, 2, "-00.5"},
		{3.14159f, 5, 0, "3.14159"}, {2.5f, 0, 0, "3"},       {-2.5f, 0, 0, "-3"},     {-0.4f, 0, 0, "0"}};
	for (const auto& [value, places, pad, shown] : CASES) {
		std::string text;
		AppendFraction(text, value, places, pad);
		EXPECT_EQ(text, shown);
	}
}

TEST(TextExtrasTest, LineEndsOfEitherKindGo) {
	EXPECT_EQ(RemoveLastLinefeed("a\nb\r\n\n"), "a\nb");
	EXPECT_EQ(RemoveLastLinefeed("\n"), "");
	EXPECT_EQ(RemoveAllLinefeeds("a\r\nb\n"), "ab");
}

TEST(HelperFuncsTest, DigitsAndLayers) {
	for (int i = 0; i < 16; ++i) EXPECT_EQ(HelperFuncs::HexToInt(HelperFuncs::IntToHex(i)), i);
	EXPECT_EQ(HelperFuncs::HexToInt('F'), 15);
	for (const char c : {'g', '@', ' ', '\0'}) EXPECT_EQ(HelperFuncs::HexToInt(c), -1);
	EXPECT_EQ(HelperFuncs::LayerMask4Name("no such layer"), 1u << 31);
	EXPECT_EQ(HelperFuncs::HUDString("fps ", 59.96f, 1), "fps 60.0");
	EXPECT_TRUE(Near(ExtensionsArray::ToVector3(std::array{1.0f, 2.0f}), {1, 2, 0}));
	EXPECT_EQ(ExtensionsArray::ToUSHORT(std::array{65537})[0], 1);

	TestApp app;
	const Ref<SceneObject> object = SceneObject::New();
	object->layer = 12; // the menus of the third viewport
	HelperFuncs::FixUILayerMask(*object);
	EXPECT_EQ(object->layer, 12);
	object->layer = 9;
	HelperFuncs::FixUILayerMask(*object);
	EXPECT_EQ(object->layer, 5);
}

TEST(ValueFilterTest, FollowsAtItsPace) {
	TestApp app;
	app.Step(1, 0.1);
	ValueFilter filter;
	EXPECT_EQ(filter.FloatValue(0.5f), 0.5f);
	EXPECT_EQ(filter.FloatValue(0.2f), 0.2f);
	filter.catchMode = filter.releaseMode = ValueFilter::ValueMoveMode::LimitedSpeed;
	EXPECT_FLOAT_EQ(filter.FloatValue(0.9f), 0.29f);  // 0.9 a second
	EXPECT_FLOAT_EQ(filter.FloatValue(-0.1f), -0.1f); // 6 a second, and no further
	filter.catchMode = ValueFilter::ValueMoveMode::RushDistance;
	EXPECT_FLOAT_EQ(filter.FloatValue(-1.1f), -0.18f);
}

class Reflected : public Component {
	COMPONENT(Reflected, Component)
public:
	float speed = 3;
};
DESCRIBE(Reflected, (speed), ())

TEST(ReflectionTest, MembersByNameAndValuesAsBytes) {
	TestApp app;
	Reflected& one = SceneObject::New()->Add<Reflected>();
	EXPECT_EQ(SetMemberValue(one, "speed", 5.0f), 3);
	EXPECT_EQ(one.speed, 5);
	EXPECT_THROW(Member<int>(one, "speed"), std::invalid_argument);
	EXPECT_THROW(Member<float>(one, "height"), std::invalid_argument);

	const std::vector<uint8_t> bytes = ToByteArray(7, 2.5);
	int whole = 0;
	double part = 0;
	EXPECT_TRUE(FromByteArray(bytes, whole, part));
	EXPECT_EQ(whole + part, 9.5);
	EXPECT_FALSE(FromByteArray(std::span(bytes).first(10), whole, part));
	EXPECT_FALSE(FromByteArray(bytes, part, whole));
}

TEST(PlatformTest, WithoutAPluginThereIsNoClock) { EXPECT_EQ(NativeTimer::getAndroidClock(), 0); }
