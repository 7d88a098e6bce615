#include "engine/canvas/RectTransform.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Lifecycle.h"

#include <gtest/gtest.h>

namespace {
struct RectTransformTest : testing::Test {
	Ref<RectTransform> page = Make(nullptr, {{"size", "1000,500"}});

	~RectTransformTest() override {
		Lifecycle::Get().EndAll();
		DropPerApp();
	}
	using Marks = std::vector<std::pair<const char*, const char*>>;
	static Ref<RectTransform> Make(SceneObject* parent, const Marks& marks) {
		Ref<RectTransform> result = RectTransform::New("rect", parent);
		for (const auto& [field, value] : marks) EXPECT_TRUE(result->ReadMark(field, value)) << field << '=' << value;
		return result;
	}
	// The rectangle in the page's space.
	Rect Seen(const Ref<RectTransform>& rect) const {
		const Vec3 low = TransformPoint(page->ToLocal(), rect->WorldCorners()[0]);
		const Vec3 high = TransformPoint(page->ToLocal(), rect->WorldCorners()[2]);
		return {low.x, low.y, high.x - low.x, high.y - low.y};
	}
};
} // namespace

TEST_F(RectTransformTest, MarksPositionItInItsParent) {
	const std::pair<Marks, Rect> cases[] = {
		{{}, {-500, -250, 1000, 500}},
		{{{"size", "100,40"}}, {-50, -20, 100, 40}},
		{{{"at", "C,10,20"}, {"size", "100,40"}}, {-40, 0, 100, 40}},
		{{{"at", "TL,60,-60"}, {"size", "100,40"}}, {-440, 150, 100, 40}},
		{{{"size", "100,40"}, {"at", "BR,-60,60"}}, {340, -190, 100, 40}},
		{{{"at", "B,-240,70"}, {"size", "450,40"}, {"pivot", "1,0"}}, {-690, -180, 450, 40}},
		{{{"fill", "1,2,3,4"}}, {-499, -246, 996, 494}},
		{{{"anchorMin", "0.5,0"}, {"anchorMax", "1,0.8"}}, {0, -250, 500, 400}},
	};
	for (const auto& [marks, expected] : cases) {
		const Rect seen = Seen(Make(page.Get(), marks));
		EXPECT_NEAR(seen.x, expected.x, 1e-3);
		EXPECT_NEAR(seen.y, expected.y, 1e-3);
		EXPECT_NEAR(seen.w, expected.w, 1e-3);
		EXPECT_NEAR(seen.h, expected.h, 1e-3);
	}
	EXPECT_FALSE(page->ReadMark("at", "X,1,2"));
	EXPECT_FALSE(page->ReadMark("size", "1"));
	EXPECT_FALSE(page->ReadMark("text", "1,2"));
}

TEST_F(RectTransformTest, FollowsItsParentAtOnce) {
	const Ref<RectTransform> bar = Make(page.Get(), {{"fill", "10,10,10,10"}});
	const Ref<RectTransform> corner = Make(bar.Get(), {{"at", "TR,0,0"}, {"size", "20,20"}});
	page->SetSizeDelta({600, 300});
	EXPECT_EQ(Seen(bar), (Rect{-290, -140, 580, 280}));
	EXPECT_EQ(Seen(corner), (Rect{270, 120, 20, 20}));
	page->SetPivot({0, 0});
	EXPECT_EQ(Seen(corner), (Rect{570, 270, 20, 20}));

	// Moving the object in world space changes its anchored position.
	corner->SetPosition(corner->Position() + Vec3{-5, 3, 0});
	EXPECT_TRUE(Near(corner->AnchoredPosition(), {-5, 3}));
	EXPECT_TRUE(Near(corner->OffsetMin(), {-25, -17}));
	corner->SetOffsetMin({-40, -17});
	EXPECT_TRUE(Near(corner->Size(), {35, 20}));
	EXPECT_TRUE(Near(corner->OffsetMax(), {-5, 3}));
}

TEST_F(RectTransformTest, ChangesItsParentAndIsCopied) {
	const Ref<RectTransform> left = Make(page.Get(), {{"at", "L,0,0"}, {"size", "200,100"}});
	const Ref<RectTransform> mark = Make(page.Get(), {{"at", "TR,-10,-10"}, {"size", "20,20"}});
	const Rect before = Seen(mark);
	mark->SetParent(left.Get(), true);
	EXPECT_NEAR(Seen(mark).x, before.x, 1e-3);
	mark->SetParent(page.Get(), true);
	EXPECT_TRUE(Near(mark->AnchoredPosition(), {-10, -10}));
	mark->SetParent(left.Get(), false);
	EXPECT_EQ(Seen(mark), (Rect{-330, 20, 20, 20}));

	const Ref<SceneObject> copy = Instantiate(*left, page.Get());
	auto* twin = dynamic_cast<RectTransform*>(copy.Get());
	ASSERT_TRUE(twin);
	EXPECT_EQ(Seen(twin), Seen(left));
	EXPECT_EQ(Seen(dynamic_cast<RectTransform*>(copy->Children()[0].Get())), (Rect{-330, 20, 20, 20}));
	EXPECT_EQ(left->BoundsBelow(), (Rect{0, -50, 200, 100}));
}
