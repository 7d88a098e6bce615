#include "extras/ui/PlainPanels.h"

#include "engine/objects/Describe.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(PlainPanelsTest, PauseOpensOverTheGameAndShowsItsObjects) {
	TestApp app;
	const Ref<SceneObject> root = SceneObject::New("panels"), ship = SceneObject::New("ship"),
						   menu = SceneObject::New("menu"), options = SceneObject::New("options");
	root->SetActive(false);
	const auto set = [](Component& panel, const char* field, auto value) {
		*static_cast<decltype(value)*>(FieldIn(panel, *panel.GetClass().FindField(field))) = value;
	};
	auto& game = root->Add<Panel_Generic>();
	set(game, "panelName", std::string("game"));
	set(game, "rootsMenu", std::vector<Ref<SceneObject>>{ship});
	auto& pause = root->Add<Panel_Pause>();
	set(pause, "panelName", std::string("pause"));
	set(pause, "rootPauseContextMenu", menu);
	auto& config = root->Add<Panel_Config>();
	set(config, "panelName", std::string("config"));
	set(config, "rootsMenu", std::vector<Ref<SceneObject>>{options});
	root->SetActive(true);
	EXPECT_FALSE(menu->ActiveInHierarchy());

	PanelManager::ShowView_Stacked("game");
	PanelManager::ShowView_Stacked("pause");
	EXPECT_TRUE(menu->ActiveInHierarchy());
	EXPECT_TRUE(PanelManager::IsPausingPanel());
	pause.OnResume();
	EXPECT_FALSE(menu->ActiveInHierarchy());
	EXPECT_TRUE(PanelManager::IsShowingPanel("game"));

	PanelManager::ShowView_Stacked("config");
	app.Step(); // only now the panels start
	EXPECT_TRUE(options->ActiveInHierarchy());
	EXPECT_TRUE(ship->ActiveInHierarchy()) << "behind the options";
}
