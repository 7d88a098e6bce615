#include "engine/render/Layers.h"

static constexpr std::string_view NAMES[32] = {"Default",
											   "",
											   "Ignore",
											   "",
											   "",
											   "UI",
											   "",
											   "",
											   "Player_3D_1",
											   "Player_3D_2",
											   "Player_3D_3",
											   "UI_Single_1",
											   "UI_Single_2",
											   "UI_Single_3",
											   "MI_Multitouch_0_Render",
											   "MI_Multitouch_1",
											   "MI_Multitouch_2",
											   "MI_Multitouch_3",
											   "IntroStage",
											   "IntroViewer",
											   "IntroStreaks"};

int Layers::Index(std::string_view name) {
	for (int i = 0; i < 32; i++)
		if (!name.empty() && NAMES[i] == name) return i;
	return -1;
}

std::string_view Layers::Name(int index) { return index >= 0 && index < 32 ? NAMES[index] : ""; }
