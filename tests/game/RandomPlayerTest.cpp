#include "support/GameWorld.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "game/flow/GameManager.h"
#include "persistence/PlayerManager.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

#include <cmath>
#include <random>

namespace {
// Plays without sense: any finger anywhere, any key, pauses in between, and frames of any length.
class RandomPlayer {
public:
	RandomPlayer(TestApp& app, unsigned seed) : app_(app), random_(seed) {}

	void Act() {
		const int finger = Pick(5);
		switch (Pick(12)) {
		case 0:
		case 1: InputFeed::FingerDown(finger, AnyPlace()); break;
		case 2:
		case 3: InputFeed::FingerMove(finger, AnyPlace()); break;
		case 4:
		case 5:
		case 6: InputFeed::FingerUp(finger); break;
		case 7: InputFeed::KeyChange(Key(Pick(int(Key::Last))), Pick(2)); break;
		case 8: InputFeed::MouseMove(AnyPlace(), {Part() * 400 - 200, Part() * 400 - 200}); break;
		case 9: InputFeed::MouseButton(InputFeed::Button(Pick(2)), Pick(2)); break;
		case 10:
			if (Pick(10) == 0) Hide();
			break;
		case 11: Tap(); break;
		}
		app_.Step(1 + Pick(4), FrameTime());
	}
	void LetGo() {
		InputFeed::CancelFingers();
		for (int key = 0; key < int(Key::Last); key++) InputFeed::KeyChange(Key(key), false);
		for (int button = 0; button < 2; button++) InputFeed::MouseButton(InputFeed::Button(button), false);
		app_.Step(3);
	}

private:
	int Pick(int count) { return int(random_() % unsigned(count)); }
	float Part() { return float(random_() % 4096) / 4095; }
	double FrameTime() {
		constexpr double SECONDS[] = {1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 30.0, 1 / 240.0, 0.1, 0, 10};
		return SECONDS[Pick(Pick(4) ? 5 : 8)];
	}
	// On something that can be touched, mostly.
	Vec2 AnyPlace() {
		std::vector<Graphic*> touchable;
		if (Pick(4))
			for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
				for (Graphic* graphic : root->AllBelow<Graphic>())
					if (graphic->raycastTarget && graphic->FindCanvas()) touchable.push_back(graphic);
		if (touchable.empty()) return {Part() * float(Screen::Width()), Part() * float(Screen::Height())};
		const Graphic& one = *touchable[Pick(int(touchable.size()))];
		const auto corners = one.Rectangle().WorldCorners();
		const Vec3 left = Lerp(corners[0], corners[3], Part()), right = Lerp(corners[1], corners[2], Part());
		const Vec3 place = one.FindCanvas()->RootCamera()->ToScreen(Lerp(left, right, Part()));
		return {place.x, place.y};
	}
	void Tap() {
		const Vec2 place = AnyPlace();
		InputFeed::FingerDown(0, place);
		app_.Step(1 + Pick(3));
		InputFeed::FingerUp(0);
	}
	void Hide() {
		App::Running().Pause(true);
		InputFeed::CancelFingers();
		app_.Step(Pick(4), FrameTime());
		App::Running().Pause(false);
	}

	TestApp& app_;
	std::mt19937 random_;
};
}

static void ExpectFinite(const SceneObject& object) {
	const Mat4& place = object.ToWorld();
	for (int i = 0; i < 16; i++) ASSERT_TRUE(std::isfinite(place(i / 4, i % 4))) << object.name;
	for (const Ref<SceneObject>& child : object.Children()) ExpectFinite(*child);
}

static std::vector<int> Living() {
	return {SceneObject::Living(), Component::Living(), Mesh::Living(), Material::Living(), Texture::Living()};
}

// Starts at the menu and in each level, with money to spend. Each --gtest_repeat plays with new seeds.
TEST(RandomPlayerTest, NothingBreaksAndThereIsAlwaysAWayOut) {
	static unsigned seed = 0;
	for (const std::string level : {"", "level_tutorial", "level_thriller", "level_salderrun", "level_zenmode"}) {
		SCOPED_TRACE("seed " + std::to_string(++seed) + " " + level);
		GameWorld world;
		PlayerManager::Default()->SetCredits(2000);
		GameManager::Progress().SetGamesStartedCount(20);
		if (!level.empty()) world.Start(level, seed % 4);
		RandomPlayer player(world.Engine(), seed);
		for (int i = 0; i < 1500 && !HasFailure(); i++) {
			player.Act();
			if (i % 100 == 0)
				for (const Ref<SceneObject>& root : Lifecycle::Get().roots) ExpectFinite(*root);
		}
		player.LetGo();
		world.ReturnToMenu();
		EXPECT_FALSE(PanelManager::IsBlackOutOrGoing());
		EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
		ASSERT_FALSE(HasFailure());
	}
}

TEST(RandomPlayerTest, ATourOfThePagesLeavesNothingBehind) {
	GameWorld world;
	const auto tour = [&] {
		world.StartArtMode().FlyFor(5).ReturnToMenu();
		world.OpenLevel("level_salderrun").Tap("Continue").Tap("LeftHand/Next").Tap("Swap").ReturnToMenu();
		world.Tap("MainMenu/Config").Tap("MoreTab").Tap("More/Credits").ReturnToMenu().FlyFor(20);
		return Living();
	};
	tour(); // the pools reach their size: a new credits roll is built before the old one is gone
	const std::vector<int> settled = tour();
	EXPECT_EQ(tour(), settled);
}
