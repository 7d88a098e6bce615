#include "engine/objects/Describe.h"
#include "extras/ui/PlainPanels.h"
#include "extras/ui/UIScriptableButton.h"
#include "support/TestApp.h"

#include <gmock/gmock.h>

TEST(UnusedUiTest, PauseOpensOverTheGameAndShowsItsObjects) {
	TestApp app;
	const Ref<SceneObject> root = SceneObject::New("panels"), menu = SceneObject::New("menu");
	root->SetActive(false);
	const auto set = [](Component& panel, const char* field, auto value) {
		*static_cast<decltype(value)*>(FieldIn(panel, *panel.GetClass().FindField(field))) = value;
	};
	auto& game = root->Add<Panel_Generic>();
	set(game, "panelName", std::string("game"));
	auto& pause = root->Add<Panel_Pause>();
	set(pause, "panelName", std::string("pause"));
	set(pause, "rootPauseContextMenu", menu);
	root->SetActive(true);
	EXPECT_FALSE(menu->ActiveInHierarchy());

	PanelManager::ShowView_Stacked("game");
	PanelManager::ShowView_Stacked("pause");
	EXPECT_TRUE(menu->ActiveInHierarchy());
	EXPECT_TRUE(PanelManager::IsPausingPanel());
	pause.OnResume();
	EXPECT_FALSE(menu->ActiveInHierarchy());
	EXPECT_TRUE(PanelManager::IsShowingPanel("game"));
}

TEST(UnusedUiTest, AScriptedButtonHandsItsValueOverOnceForEachPress) {
	TestApp app;
	auto& button = SceneObject::New("row")->Add<UIScriptableButton>();
	std::vector<std::string> heard;
	button.onCallback_Int = [&](int) { heard.push_back("number"); };
	button.SetCallbackAndValue([&](const std::string& value) { heard.push_back(value); }, "level 3");
	PointerData first, second;
	second.id = 1;
	button.OnPointerDown(first);
	button.OnPointerDown(second);
	button.OnPointerUp(first);
	button.OnPointerDown(second);
	EXPECT_THAT(heard, testing::ElementsAre("level 3", "level 3"));
}
