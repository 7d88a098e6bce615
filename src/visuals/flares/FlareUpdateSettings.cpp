/*
 * Places a light in the view camera's viewport and, for a unit `dir`, gives the cosine of its
 * angle to the camera.
 */
#include "visuals/flares/FlareUpdateSettings.h"

#include "engine/render/Camera.h"
#include "visuals/flares/FlareManager.h"

Vec3 FlareUpdateSettings::CalcVPos() const { return FlareManager::ViewCam()->ToViewport(wpos); }

float FlareUpdateSettings::CalcDot(Vec3 pos, Vec3 dir) {
	return Dot(Normalized(FlareManager::ViewCam()->Owner().Position() - pos), dir);
}
