// Reaches every page by its buttons, and presses everything that can be pressed there.
#include "engine/canvas/Text.h"
#include "engine/platform/OpenLink.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"
#include "support/GamePageStates.h"
#include "support/GamePages.h"
#include "ui/controls/UIClickAreaSlider.h"
#include "ui/controls/UIControlButton.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/pages/GUI_BlackOut.h"

#include <gtest/gtest.h>

#include <set>

namespace {

struct Route {
	std::string_view page;
	std::vector<std::string_view> taps; // from the main menu of a regular player, who last played Salder
};

const Route ROUTES[] = {
	{"MainMenu", {}},
	{"Achievements", {"MainMenu/Achievements"}},
	{"Config", {"MainMenu/Config", "GeneralTab", "EffectsDown"}},
	{"Config", {"MainMenu/Config", "ControlsTab", "FlipAimX"}},
	{"Config", {"MainMenu/Config", "SocialTab"}},
	{"Config", {"MainMenu/Config", "MoreTab"}},
	{"Calibration", {"MainMenu/Config", "ControlsTab", "Calibrate"}},
	{"Credits", {"MainMenu/Config", "MoreTab", "More/Credits"}},
	{"LevelSelection", {"Start", "StageDown"}},
	{"WeaponSelection", {"Start", "Continue"}},
	{"Countdown", {"Start", "Continue", "WeaponSelection/Continue"}},
	{"GameHUD", {"Start", "Continue", "WeaponSelection/Continue", "FireLeft"}},
	{"Pause", {"Start", "Continue", "WeaponSelection/Continue", "PauseButton"}},
	{"Score", {"Start", "Continue", "WeaponSelection/Continue", "Countdown/Cancel"}},
	{"ZenHUD", {"Start", "NextLevel", "Continue", "Turns"}},
};

bool IsBetweenPages() { return PanelManager::IsShowingPanel(PanelManager::common_Empty); }

// The paths of the top page's buttons and sliders that can be pressed now.
std::set<std::string> Controls(const GameWorld& world) {
	std::set<std::string> paths;
	for (const Graphic* area : TopPage().AllBelow<Graphic>()) {
		const SceneObject& object = area->Owner();
		if (!object.Find<UIControlButton>() && !object.Find<UIClickAreaSlider>()) continue;
		const std::string path = object.Parent()->name + "/" + object.name;
		if (area->raycastTarget && world.CanTap(path)) paths.insert(path);
	}
	return paths;
}

// What a press may change: the page, its texts, its bars, and what can be pressed next.
std::string Appearance(const GameWorld& world) {
	if (IsBetweenPages()) return {};
	const SceneObject& page = TopPage();
	std::string appearance = page.name;
	for (const Text* label : page.AllBelow<Text>()) appearance += label->GetText();
	for (const UIControlSlider* bar : page.AllBelow<UIControlSlider>()) appearance += LitSlots(bar->Owner());
	for (const std::string& control : Controls(world)) appearance += control;
	return appearance;
}

class ButtonsTest : public testing::Test {
protected:
	~ButtonsTest() override { ConfigPersistent::Saved() = config; }

	GameWorld Follow(const Route& route) const {
		GameWorld world;
		ConfigPersistent::Saved() = config;
		BecomeRegularPlayer(world);
		for (const std::string_view tap : route.taps) {
			world.Engine().StepUntil([&] { return world.CanTap(tap); }); // a countdown may come first
			world.Tap(tap);
		}
		world.Engine().StepUntil([] { return !IsBetweenPages(); });
		world.FlyFor(0.6f);
		EXPECT_EQ(TopPage().name, route.page);
		return world;
	}

	const GameWorld booted;
	const ConfigPersistentData config = ConfigPersistent::Saved();
};

} // namespace

TEST_F(ButtonsTest, EveryPageIsReachedAndLeftAndEachOfItsControlsDoesSomething) {
	std::set<std::string_view> reached;
	for (const Route& route : ROUTES) {
		SCOPED_TRACE(route.page);
		GameWorld world = Follow(route);
		reached.insert(route.page);
		std::set<std::string> controls = Controls(world);
		EXPECT_FALSE(controls.empty());
		if (route.page == "Config") controls.erase("Main/" + std::string(route.taps[1])); // the tab that is open
		world.ReturnToMenu();

		for (const std::string& control : controls) {
			Follow(route);
			const std::string before = Appearance(world);
			for (const float position : {0.3f, 0.7f}) // a slider may already stand at one of them
				if (Appearance(world) == before) world.Tap(control, {position, 0.5f}).FlyFor(0.3f);
			EXPECT_NE(Appearance(world), before) << control << " does nothing";
			EXPECT_FALSE(GUI_BlackOut::IsBlackout()) << control << " needs a service that isn't there";
			world.ReturnToMenu();
		}
	}
	for (const Ref<SceneObject>& page : booted.Element("GUI/Pages").Children())
		EXPECT_TRUE(reached.contains(page->name)) << "no route leads to " << page->name;
}

TEST_F(ButtonsTest, EachLinkOpensItsOwnAddress) {
	const AllLinks links;
	GameWorld world = Follow(ROUTES[0]);
	const auto expectLink = [&](std::string_view button, std::string_view link) {
		world.Tap(button).FlyFor(2);
		EXPECT_EQ(LastOpenedLink(), AllLinks::AddressOf(link)) << button;
		if (GUI_Overlay::IsAnyPopupOpen()) world.Tap("Overlay/Maybe"); // the follower gift
	};
	const std::pair<const char*, const char*> SOCIAL[] = {{"News", "twitter"},     {"Friends", "facebook"},
														  {"Photos", "instagram"}, {"Videos", "youtube"},
														  {"Website", "website"},  {"Blog", "tumblr"}};
	for (const auto& [button, link] : SOCIAL) expectLink(button, link);
	EXPECT_EQ(PlayerManager::Default()->FollowMeBonusesCollected(), 0) << "the menu's links earn nothing";

	world.Tap("MainMenu/Config").Tap("SocialTab");
	for (const auto& [button, link] : SOCIAL) expectLink(button, link);
	EXPECT_EQ(PlayerManager::Default()->FollowMeBonusesCollected(), 6) << "the last two earn what the link before did";

	world.Tap("MoreTab");
	expectLink("Privacy", "privacy");
	expectLink("OtherGame", "othergame");
	world.Tap("More/Credits");
	expectLink("Contact", "support");

	world.ReturnToMenu();
	GUI_Overlay::TryShowAppRater();
	expectLink("Overlay/OK", "rating");
}
