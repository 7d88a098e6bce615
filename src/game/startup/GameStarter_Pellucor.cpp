/*
 * Runs the base setup first, since that creates the viewport and its camera, then sets this
 * camera's field of view, position and tilt. Without a camera nothing is changed.
 */
#include "game/startup/GameStarter_Pellucor.h"

#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "ui/screens/ViewportManager.h"

DESCRIBE(GameStarter_Pellucor, (), ())

void GameStarter_Pellucor::OnWake() {
	GameStarter::OnWake();
	const ViewportManager::PlayerViewport* view = ViewportManager::GetView(0);
	if (!view || !Alive(view->viewCamera)) return;
	view->viewCamera->fieldOfView = 45;
	SceneObject* camTform = view->cameraTform();
	if (!camTform) return;
	camTform->SetLocalPosition({0, 1.8f, -5});
	camTform->SetLocalRotation(Euler({13, 0, 0}));
}
