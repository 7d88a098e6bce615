#include "core/runtime/GameLayers.h"

#include <gtest/gtest.h>

using namespace GameLayers;

TEST(GameLayersTest, EachLayerLeadsBackToItsViewport) {
	for (int viewport = 0; viewport < 4; ++viewport) {
		for (const auto type : {LayerType::Game_3D, LayerType::GUI_SingleClick, LayerType::GUI_MultiClick})
			EXPECT_EQ(LayerIndex2ViewportID(GetLayer4Index(viewport, type)), viewport);
	}
	EXPECT_EQ(getLayer_3D(7), 10);
	EXPECT_EQ(getLayer_UI_MultiClick(-1), 17);
	for (const int layer : {-1, 3, 18, 31}) EXPECT_EQ(LayerIndex2ViewportID(layer), 0);
}
