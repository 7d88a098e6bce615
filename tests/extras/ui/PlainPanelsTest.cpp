#include "extras/ui/PlainPanels.h"

#include "engine/objects/Describe.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(PlainPanelsTest, PauseOpensOverTheGameAndShowsItsObjects) {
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
