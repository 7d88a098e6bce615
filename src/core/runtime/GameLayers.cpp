#include "core/runtime/GameLayers.h"

#include "engine/objects/SceneObject.h"

// By viewport: 3D world, menus, touch areas.
static constexpr int LAYERS[4][3] = {{0, 5, 14}, {8, 11, 15}, {9, 12, 16}, {10, 13, 17}};

int GameLayers::GetLayer4Index(int viewport, LayerType type) {
	return LAYERS[viewport >= 0 && viewport < 4 ? viewport : 3][int(type)];
}

int GameLayers::LayerIndex2ViewportID(int layer) {
	for (int viewport = 1; viewport < 4; ++viewport) {
		for (const int own : LAYERS[viewport]) {
			if (own == layer) return viewport;
		}
	}
	return 0;
}

void GameLayers::SetLayersRecursive(SceneObject& root, int layer) {
	root.layer = layer;
	for (const Ref<SceneObject>& child : root.Children()) SetLayersRecursive(*child, layer);
}
