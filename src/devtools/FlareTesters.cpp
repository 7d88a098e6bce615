#include "devtools/FlareTesters.h"

#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/lasers/VolumeLaserManager.h"

DESCRIBE(debugFlareTester, (color, testGroupBrightness, testGroupScale), ())
DESCRIBE(debugFlareUpdator, (), ())
DESCRIBE(debugLassrBeam, (length), ())

void debugFlareTester::OnEnabled() {
	updateClip = {.groupTypeName = std::string(FlareGroups::GroupName_NearClipLaser),
				  .overrideColor_maybe_not_used = color};
}

void debugFlareTester::OnFrame() {
	updateClip.wpos = Owner().Position();
	updateClip.groupGlobalScale = testGroupScale;
	updateClip.groupBrightness = testGroupBrightness;
	updateClip.camDirectionDotForFading_ONE_No_Fading =
		FlareUpdateSettings::CalcDot(updateClip.wpos, Owner().Forward());
	FlareGroups::GetIDOrUpdate(FlareGroupClip_ID, updateClip);
}

Vec2 debugFlareTester::sizeAtDistance(float fov, float distance) {
	return Vec2{1, 1} * (2 * Tan(fov / 2 * DEG_TO_RAD) * distance);
}

Bounds debugFlareTester::CalcFrustumBounds(const Camera& camera) {
	Bounds bounds{camera.FromViewport({0, 0, camera.nearPlane}), {}};
	for (const float depth : {camera.nearPlane, camera.farPlane})
		for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}})
			bounds.Include(camera.FromViewport({corner.x, corner.y, depth}));
	return bounds;
}

void debugFlareUpdator::OnLateFrame() {
	const float delta = Clock::Delta();
	FlareGroups::DoUpdateTickAllGroups(delta, delta);
	FlareManager::TickAllFlares(delta, delta);
	VolumeLaser::LateRecalculateAllBoneTransforms();
}

void debugLassrBeam::OnStart() {
	const Ref<debugFlareTester> tester = Owner().Find<debugFlareTester>();
	VolumeLaserManager::GetRecycledVolumeLaser(laser, tester->color);
	laser->clipMode = VolumeLaser::ClippingMode::ClipAll;
}

void debugLassrBeam::OnFrame() {
	if (laser) laser->SetNewCoords(Owner().Position(), Owner().Position() + Owner().Forward() * length, 1, 0.5f);
}

void debugLassrBeam::OnDestroyed() {
	if (laser && Alive(laser->myGO())) VolumeLaserManager::FreeLaserVolume(std::exchange(laser, nullptr));
}
