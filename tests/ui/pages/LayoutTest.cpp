// Measures what the pages draw with the largest values: nothing may overlap or leave the screen.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "game/flow/LevelSetups.h"
#include "math/collision/OOBB_2D_Thin.h"
#include "persistence/PlayerManager.h"
#include "support/GamePageStates.h"
#include "support/GamePages.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/pages/GUI_Overlay.h"
#include "ui/pages/UI_3DObject.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace {

constexpr int SMALLEST_FONT_SIZE = 26;
constexpr Vec2 HALO{5, 5}; // glyph quads are about this much larger than their ink

// The glyphs of a label, the frame of a button or plate, a bar or a thin line, in screen pixels.
struct Box {
	std::string name;
	Vec2 min, max;
	bool isText = false;

	bool Touches(const Box& other) const {
		return min.x < other.max.x && other.min.x < max.x && min.y < other.max.y && other.min.y < max.y;
	}
	bool Holds(const Box& other) const {
		return !isText && min.x <= other.min.x && other.max.x <= max.x && min.y <= other.min.y && other.max.y <= max.y;
	}
};

Box BoxAround(const SceneObject& object, std::span<const Vec3> localPoints) {
	const Camera& camera = *object.FindAbove<Canvas>()->RootCamera();
	const auto onScreen = [&](Vec3 local) {
		const Vec3 point = camera.ToScreen(TransformPoint(object.ToWorld(), local));
		return Vec2{std::round(point.x), std::round(point.y)};
	};
	OOBB_2D_Thin bounds(onScreen(localPoints.front()));
	for (const Vec3 point : localPoints) bounds.Update(onScreen(point));
	return {object.Parent()->name + "/" + object.name, bounds.Min, bounds.Max};
}

bool IsLine(const Graphic& graphic) {
	const Rect area = graphic.Rectangle().LocalRect();
	return std::min(area.w, area.h) <= 5;
}

bool IsDrawn(const Graphic* graphic) { return graphic->isShown && graphic->BuiltMesh(); }

std::vector<Box> BoxesOf(const SceneObject& page) {
	std::vector<Box> boxes;
	for (const Graphic* graphic : page.AllBelow<Graphic>()) {
		if (!graphic->Owner().ActiveInHierarchy() || !IsDrawn(graphic)) continue;
		if (const auto* label = dynamic_cast<const Text*>(graphic)) {
			const Box glyphs = BoxAround(label->Owner(), label->BuiltMesh()->Positions());
			boxes.push_back({'"' + label->GetText() + '"', glyphs.min + HALO, glyphs.max - HALO, true});
			EXPECT_GE(label->FontSize(), SMALLEST_FONT_SIZE) << label->GetText();
		} else if (graphic->Owner().name == "Frame" || IsLine(*graphic)) {
			boxes.push_back(BoxAround(graphic->Owner(), graphic->Rectangle().LocalCorners()));
		}
	}
	for (const UIControlSlider* bar : page.AllBelow<UIControlSlider>()) {
		if (std::ranges::none_of(bar->Owner().AllBelow<Graphic>(), IsDrawn)) continue;
		const Rect slots = dynamic_cast<RectTransform&>(bar->Owner()).BoundsBelow();
		const Vec3 corners[] = {{slots.x, slots.y, 0}, {slots.x + slots.w, slots.y + slots.h, 0}};
		boxes.push_back(BoxAround(bar->Owner(), corners));
	}
	std::erase_if(boxes, [](const Box& box) { return box.min.y > 2 * Screen::Height(); }); // parked out of sight
	return boxes;
}

class LayoutTest : public testing::Test {
protected:
	// Any two boxes either keep apart, or one is a frame around the other. The credits counter counts as part of a
	// page.
	void ExpectTidy(float settleSeconds = 1) {
		world.FlyFor(settleSeconds);
		SCOPED_TRACE(TopPage().name);
		std::vector<Box> boxes = BoxesOf(TopPage());
		EXPECT_GE(boxes.size(), 4u);
		for (const Box& box : BoxesOf(world.Element("Underlay"))) boxes.push_back(box);

		const Box screen{"the screen", {}, {float(Screen::Width()), float(Screen::Height())}};
		for (auto a = boxes.begin(); a != boxes.end(); ++a) {
			EXPECT_TRUE(screen.Holds(*a)) << a->name << " leaves the screen";
			for (auto b = boxes.begin(); b != a; ++b)
				EXPECT_TRUE(!a->Touches(*b) || a->Holds(*b) || b->Holds(*a)) << a->name << " overlaps " << b->name;
		}
	}

	// Grows the model in and spins it through a full turn, without the time passing after which the next one comes.
	void ExpectModelStaysInItsBox(const RectTransform& holder) {
		UI_3DObject& model = *holder.Find<UI_3DObject>();
		const Box box = BoxAround(holder, holder.LocalCorners());
		world.FlyFor(0.4f);
		MeshRenderer& renderer = *model.ShownModel()->clonedGO->FindBelow<MeshRenderer>();
		for (int degrees = 0; degrees < 360; degrees += 5) {
			model.OnTick(0.05f);
			const Box drawn = BoxAround(renderer.Owner(), renderer.DrawnMesh()->Positions());
			ASSERT_TRUE(box.Holds(drawn)) << drawn.name << " leaves its box";
		}
	}

	GameWorld world;
	const AllLinks links;
	const OfferedVideos videos{world};
};

} // namespace

TEST_F(LayoutTest, TheMenus) {
	BecomeLargestPlayer(world);
	ExpectTidy();
	world.Tap("MainMenu/Achievements");
	ExpectTidy();

	world.Tap("Close").Tap("MainMenu/Config");
	for (const char* tab : {"ControlsTab", "SocialTab", "MoreTab", "GeneralTab"}) {
		world.Tap(tab);
		ExpectTidy();
	}
	world.Tap("ControlsTab").Tap("Calibrate");
	ExpectTidy();
	world.ReturnToMenu();
}

TEST_F(LayoutTest, EveryLevelAndWeapon) {
	BecomeLargestPlayer(world);
	world.Tap("Start");
	for (int level = 0; level < LevelSetups::LevelCount(); level++) {
		world.Tap("NextLevel");
		ExpectTidy();
	}
	world.Tap("Continue");
	for (int weapon = 0; weapon < 3; weapon++) {
		world.Tap("LeftHand/Next").Tap("RightHand/Next");
		ExpectTidy();
	}
}

TEST_F(LayoutTest, EveryPopup) {
	GUI_Overlay& overlay = *GUI_Overlay::instance();
	PlayerManager::Default()->SetDailyBonusesCollected(4'444'444);
	const std::function<void()> popups[] = {[&] { overlay.ShowDailyBonus(true); },
											[&] { overlay.ShowSocialFollowerPopup(); },
											[&] { overlay.ShowWristRestPopup(); }, &GUI_Overlay::TryShowAppRater};
	for (const auto& show : popups) {
		show();
		ExpectTidy();
		world.ReturnToMenu();
	}
}

TEST_F(LayoutTest, ThePagesOfARun) {
	ShowLargestCountdown(world);
	ExpectTidy(0);
	world.ReturnToMenu();

	ShowLargestHUD(world);
	ExpectTidy(0);
	world.Tap("PauseButton");
	ExpectTidy();
	world.ReturnToMenu();

	ShowLargestScore(world);
	ExpectTidy();
	world.ReturnToMenu();

	world.StartArtMode();
	ExpectTidy();
	world.ReturnToMenu();

	for (int stage = 0; stage < 4; stage++) { // each has an explanation in a place of its own
		StartCountdown(world, LevelSetups::TutorialLevelName, stage).WaitForPanel("gamehud");
		ExpectTidy();
		world.ReturnToMenu();
	}
}

TEST_F(LayoutTest, EveryEntryOfTheScorePagesList) {
	ShowLongestScoreList(world);
	const size_t entries = world.Element("KilledPage/Dots").Children().size();
	EXPECT_GT(entries, 10u);
	for (size_t entry = 0; entry < entries; entry++) {
		world.Tap("KilledPage");
		ExpectTidy(0);
		ExpectModelStaysInItsBox(world.Element("KilledPage/Model"));
	}
}
