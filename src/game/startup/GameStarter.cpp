/*
 * Builds the views of a game scene on waking: first the viewports, then a HUD for each view, then
 * a camera for each view under one root that outlives the scene. The later steps look the views up
 * by player index, so ViewportManager::Init must come before them, and Finished closes the
 * sequence. Without an initialized game nothing is built.
 */
#include "game/startup/GameStarter.h"

#include "core/helpers/SceneObjects.h"
#include "core/helpers/ZELEng.h"
#include "core/runtime/GameLayers.h"
#include "engine/base/PerApp.h"
#include "engine/canvas/RectTransform.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Layers.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"
#include "ui/screens/PanelManager.h"
#include "ui/screens/ViewportManager.h"

#include <algorithm>

DESCRIBE(AttachedGame, (), ())
DESCRIBE(GameStarter, (prefabPlayerHUD, prefabCameraRoot), ())

// Persistent, and reused by later game scenes.
static SceneObject& RootFor3DViews() {
	struct Root {
		Ref<SceneObject> object;
	};
	Ref<SceneObject>& root = PerApp<Root>().object;
	if (!Alive(root)) {
		root = SceneObject::New("Root3DViews");
		root->SetPersistent();
		root->layer = Layers::Index("Ignore");
	}
	return *root;
}

void GameStarter::OnWake() {
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	// At least one view, even if the saved count is 0, and no more than maxViewCount.
	const int playersWanted =
		std::clamp(int(ConfigPersistent::Saved().LocalPlayerCount()), 1, ViewportManager::maxViewCount);
	ViewportManager::Init(playersWanted);
	for (int i = 0; i < playersWanted && Alive(prefabPlayerHUD); i++) {
		const Ref<RectTransform> hud = static_cast<RectTransform*>(Instantiate(*prefabPlayerHUD).Get());
		ViewportManager::GetView(i)->AttachHUDAndAlign(hud);
		ViewportManager::GetView(i)->hideRoots.push_back(hud);
	}
	SceneObject& root = RootFor3DViews();
	// The root persists, so it can still hold the cameras of an earlier game scene.
	DestroyChildren(root);
	for (int i = 0; i < playersWanted && Alive(prefabCameraRoot); i++) CreateCamera(i, *prefabCameraRoot, root);
	ViewportManager::Finished();
}

void GameStarter::CreateCamera(int player, const SceneObject& prefab, SceneObject& root) {
	ViewportManager::PlayerViewport& view = *ViewportManager::GetView(player);
	const Ref<SceneObject> cameraRoot = Instantiate(prefab, &root);
	cameraRoot->name = "Player_Camera_Root_" + std::to_string(player);
	view.hideRoots.push_back(cameraRoot);
	const int layer = GameLayers::getLayer_3D(player);
	GameLayers::SetLayersRecursive(*cameraRoot, layer);
	view.viewCamera = cameraRoot->FindBelow<Camera>();
	// The camera draws just the layer that its own subtree was moved to above.
	view.viewCamera->cullingMask = Layers::Mask(layer);
	view.viewCamera->Owner().tag = player == 0 ? "MainCamera" : "Untagged";
	// Turned against the viewport: a view at 180 degrees gives the camera a roll of -180.
	view.viewCamera->Owner().SetLocalRotation(Euler({0, 0, -view.GetRotationAngle()}));
}

void GameStarter::OnStart() {
	if (PanelManager::IsPanelExists(PanelManager::common_Pause)) return;
	ZELEng::Inst("Prefabs/GUI/Game_Pause_Button_And_Menu");
}

void GameStarter::AwakeFinish() {
	// Looks at the first child only, so an attached game further down stays.
	if (!Owner().Children().empty() && Owner().Children()[0]->Find<AttachedGame>()) Destroy(*Owner().Children()[0]);
}
