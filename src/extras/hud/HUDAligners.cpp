#include "extras/hud/HUDAligners.h"

#include "engine/objects/Describe.h"
#include "extras/ui/ExtensionsGUI.h"
#include "game/player/Player.h"
#include "ui/hud/HUDController.h"

DESCRIBE(EngUI_HUD_Aligner, (ImActive, rootToAlignToMyCenter), ())
DESCRIBE(EngUI_3D_To_UI_Aligner, (ImActive, hudPosition), ())

void EngUI_HUD_Aligner::Align(SceneObject& object) const {
	const Camera* camera = Player::GetViewCam();
	if (!camera) return;
	const Vec4 corners = ExtensionsGUI::CalcCorners_InViewport(*this);
	object.SetPosition(camera->FromViewport({corners.x, corners.y, HUDController::instance()->HUD_Z}));
}

void EngUI_HUD_Aligner::OnFrame() {
	if (ImActive && Alive(rootToAlignToMyCenter)) Align(*rootToAlignToMyCenter);
}

void EngUI_3D_To_UI_Aligner::OnFrame() {
	if (ImActive && Alive(hudPosition)) hudPosition->Align(Owner());
}
