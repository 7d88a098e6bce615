#include "engine/render/Layers.h"

namespace {
struct NamedLayer {
	int index;
	std::string_view name;
};

// The first viewport uses Default, UI and MI_Multitouch_0_Render; the other three have numbered layers of their own.
constexpr NamedLayer NAMED_LAYERS[] = {
	{0, "Default"},
	{2, "Ignore"}, // seen by the player, but left out of reflections
	{5, "UI"},
	// The world
	{8, "Player_3D_1"},
	{9, "Player_3D_2"},
	{10, "Player_3D_3"},
	// Menus, which take one finger
	{11, "UI_Single_1"},
	{12, "UI_Single_2"},
	{13, "UI_Single_3"},
	// Touch areas, which take several
	{14, "MI_Multitouch_0_Render"},
	{15, "MI_Multitouch_1"},
	{16, "MI_Multitouch_2"},
	{17, "MI_Multitouch_3"},
	// One for each camera of the intro
	{18, "IntroStage"},
	{19, "IntroViewer"},
	{20, "IntroStreaks"},
};
} // namespace

int Layers::Index(std::string_view name) {
	for (const NamedLayer& layer : NAMED_LAYERS)
		if (layer.name == name) return layer.index;
	return -1;
}

std::string_view Layers::Name(int index) {
	for (const NamedLayer& layer : NAMED_LAYERS)
		if (layer.index == index) return layer.name;
	return "";
}
