/*
 * Fades one flare toward its target brightness and holds a pooled mesh only while it is lit. Tick
 * ends by setting isGoingToDie; unless that is cleared before the next Tick, the target becomes 0
 * and the flare goes out. Draw creates the mesh on demand and writes the current values to it.
 */
#include "visuals/flares/FlareLive.h"

#include "visuals/flares/FlareManager.h"
#include "visuals/flares/FlareMesh.h"

void FlareLive::Tick(float gameTick) {
	if (isGoingToDie) targetBrightness = 0;
	Fade(gameTick);
	if (IsLit()) {
		if (brightnessEffectMode == BrightnessMode::HDRFlare) FlareManager::AddGlobalBrightness(curBrightness);
		Draw();
	} else if (flareMesh) {
		flareMesh->Recycle();
		flareMesh = nullptr;
	}
	isGoingToDie = true;
}

// Clamping to the target keeps a long tick from overshooting it.
void FlareLive::Fade(float gameTick) {
	if (killMode == KillMode::Immediate)
		curBrightness = targetBrightness;
	else if (targetBrightness > curBrightness)
		curBrightness = Clamp(curBrightness + GlobalFadeInSpeed * gameTick, 0, targetBrightness);
	else if (targetBrightness < curBrightness)
		curBrightness = Clamp(curBrightness - GlobalFadeOutSpeed * gameTick, targetBrightness, 1);
}

void FlareLive::Draw() {
	if (!flareMesh) {
		flareMesh = FlareMesh::NewFlare();
		flareMesh->CreateMesh(FlareManager::rootScreenEffectLayer(), refName,
							  brightnessEffectMode == BrightnessMode::SuperBright, color, lightingType);
	}
	flareMesh->myGO->SetLocalRotation(AngleAxis(flareAngleDeg, Vec3::Forward));
	flareMesh->myGO->SetLocalScale(Vec3::One * targetScale);
	// A dying flare stays where it was on the screen, unless KeepWorldPos ties it to its last
	// world position.
	if (!isGoingToDie || killMode == KillMode::KeepWorldPos) flareMesh->updateViewportPos4WorldPos(lastKnownWPos);
	flareMesh->umesh.TrySetValue(KeshMaterial::Property_LightingScale, curBrightness);
	flareMesh->umesh.TrySetValue(KeshMaterial::Property_FlareVignet, vignetPower);
}
