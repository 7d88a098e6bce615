// Each of up to four viewports has three layers: its 3D world, its single-touch menus, and its multi-touch areas.
#pragma once

class SceneObject;

namespace GameLayers {
enum class LayerType { Game_3D, GUI_SingleClick, GUI_MultiClick };

int GetLayer4Index(int viewport, LayerType type); // an index outside 0..3 counts as 3
inline int getLayer_3D(int viewport) { return GetLayer4Index(viewport, LayerType::Game_3D); }
inline int getLayer_UI_SingleClick(int viewport) { return GetLayer4Index(viewport, LayerType::GUI_SingleClick); }
inline int getLayer_UI_MultiClick(int viewport) { return GetLayer4Index(viewport, LayerType::GUI_MultiClick); }

int LayerIndex2ViewportID(int layer); // 0 for a layer of no viewport

void SetLayersRecursive(SceneObject& root, int layer);
} // namespace GameLayers
