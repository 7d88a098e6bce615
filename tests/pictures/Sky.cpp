/*
 * Photographs the skybox by itself, seven times over. The rig and the clearer are created and
 * stepped once, then the colours, the view distance and the box are set up. After that, look turns
 * the rig, realigns the box and saves one picture per call.
 */
#include "engine/resources/Resources.h"
#include "game/player/Player.h"
#include "game/tunnel/WorldCreator.h"
#include "mesh/CameraClearHandler.h"
#include "pictures/Pictures.h"
#include "visuals/world/RenderManager.h"
#include "visuals/world/SkyboxCreator.h"

namespace {

// The skybox in all directions, without a tunnel. The dark half is ahead, the sunny one behind.
const PictureSheet sky("sky", [](SheetApp& app) {
	Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
	SceneObject::New("Clearer")->Add<CameraClearHandler>();
	app.Step();
	RenderManager::SetWorldColor(WorldCreator::WorldColor());
	CameraClearHandler::UpdateClearColor(WorldCreator::WorldColor());
	Player::SetupCamFov(WorldCreator::CAMERA_NEAR_PLANE, SkyboxCreator::SkyboxDistance() + 80);
	SkyboxCreator::CreateBox();
	const auto look = [&app](std::string_view name, Vec3 euler, float brightness) {
		Player::instance()->Owner().SetRotation(Euler(euler));
		// Repeated with one target so that any gradual change has settled, and ahead-dim owes
		// nothing to the brighter looks before it.
		for (int i = 0; i < 200; ++i) SkyboxCreator::SetSkyboxBrightness(brightness);
		SkyboxCreator::UpdateMovement_AlignToCamera();
		RenderManager::UpdateAllMaterials(0);
		app.Step();
		app.Save(name);
	};
	look("ahead", {}, 1);
	look("right", {0, 90, 0}, 1);
	look("behind", {0, 180, 0}, 1);
	look("left", {0, -90, 0}, 1);
	look("up", {-90, 0, 0}, 1);
	look("down", {90, 0, 0}, 1);
	look("ahead-dim", {}, 0.85f);
});

} // namespace
