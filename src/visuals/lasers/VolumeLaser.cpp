#include "visuals/lasers/VolumeLaser.h"

#include "core/containers/DictionaryList.h"
#include "core/helpers/ExtensionsCamera.h"
#include "math/ExtensionsVectors.h"
#include "math/Lerpers.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/lasers/VolumeLaserManager.h"

#include <numbers>

namespace {
struct ActiveLasers : DictionaryList<VolumeLaser*> {};
} // namespace

struct VolumeLaser::End {
	Vec3 world;
	Vec3 viewport; // z is the depth in world units
	float factor;
};

// --- Pool

VolumeLaser* VolumeLaser::GetLaser(ColorSet color) {
	VolumeLaser* laser = Pool().Get();
	laser->Init(color, ClippingMode::ClipAll);
	PerApp<ActiveLasers>().Add(laser);
	return laser;
}

void VolumeLaser::Warmup(int elementsCount) {
	std::vector<VolumeLaser*> lasers(elementsCount);
	for (VolumeLaser*& laser : lasers) laser = GetLaser(ColorSet::Red);
	RecycleElements(lasers);
}

void VolumeLaser::Init(ColorSet color, ClippingMode clip) {
	clipMode = clip;
	width = 1;
	// The root and the laser objects stay at the origin, so bone positions are world positions.
	if (!Alive(_myGO)) _myGO = SceneObject::New("Laser", &VolumeLaserManager::rootLasers());
	_myGO->SetLocalPosition({});
	_myGO->SetLocalRotation({});
	laserRenderer.Init(_myGO, color);

	updateClip.groupTypeName = FlareGroups::GroupName_NearClipLaser;
	updateClip.overrideColor_maybe_not_used = color;
	updateClip.groupGlobalScale = 1;
	updateClip.groupBrightness = 1;
}

void VolumeLaser::recycle() {
	PerApp<ActiveLasers>().Remove(this);
	hide();
}

void VolumeLaser::hide() {
	laserRenderer.FastHide();
	FlareGroups::ReleaseID(FlareGroupClip_ID, true);
}

// --- All active lasers

int VolumeLaser::ActiveCount() { return PerApp<ActiveLasers>().Count(); }

void VolumeLaser::LateRecalculateAllBoneTransforms() {
	for (VolumeLaser* laser : PerApp<ActiveLasers>()) laser->updateProjection();
}

void VolumeLaser::Realign2World(Vec3 offset) {
	for (VolumeLaser* laser : PerApp<ActiveLasers>()) {
		laser->lateNew0 += offset;
		laser->lateNew1 += offset;
	}
}

// --- Projection

float VolumeLaser::SafeNearPlane() { return VolumeLaserManager::ProjectionCamera()->nearPlane + nearClipSafe; }

void VolumeLaser::SetNewCoords(Vec3 new0, Vec3 new1, float br0, float br1) {
	lateNew0 = new0;
	lateNew1 = new1;
	lateBrightness0 = br0;
	lateBrightness1 = br1;
}

void VolumeLaser::updateProjection() {
	const Ref<Camera>& camera = VolumeLaserManager::ProjectionCamera();
	if (!Alive(camera)) return;
	if (processWorldCornerPoints(*camera))
		laserRenderer.FastShow();
	else
		laserRenderer.FastHide();
}

// Returns false when the beam is not visible.
bool VolumeLaser::processWorldCornerPoints(const Camera& camera) {
	End near{lateNew0, camera.ToViewport(lateNew0), lateBrightness0};
	End far{lateNew1, camera.ToViewport(lateNew1), lateBrightness1};
	if (near.viewport.z > far.viewport.z) std::swap(near, far);

	WasClippingCameraNearPlane = false;
	const bool clips = clipMode == ClippingMode::ClipAll;
	if ((clips ? far : near).viewport.z < camera.nearPlane) return false;
	if (clips && !ClipToSafePlane(camera, near, far)) return false;

	const float screenLength = Length(ExtensionsVectors::ToVector2XY(far.viewport - near.viewport));
	const float squeeze = Lerpers::Inverse_Clamp(fadeStartDist, fadeMaxBrightDist, screenLength);
	if (squeeze > 0) {
		// Exact at full squeeze: any rounding error in the depth would stretch the caps of an end-on beam.
		far.viewport.z = Lerp(near.viewport.z, far.viewport.z, 1 - squeeze);
		far.world = camera.FromViewport(far.viewport);
	}
	setupBones(camera, near, far, screenLength);
	stretchBones(near, far, screenLength);
	return true;
}

// Moves the nearer end along the beam onto the safe near plane and lights the flare there. Returns false for a beam
// that ends short of that plane, unless it points nearly along the view, like a shot leaving the ship: any other would
// flash far from where it is.
bool VolumeLaser::ClipToSafePlane(const Camera& camera, End& near, End& far) {
	constexpr float MIN_ALIGNMENT = 0.75f; // the cosine of the angle to the view axis: the player aims up to 40° off it
	const float missingDepth = camera.nearPlane + nearClipSafe - near.viewport.z;
	if (missingDepth <= 0) return true;
	const float depthSpan = far.viewport.z - near.viewport.z;
	const bool isWhollyShort = missingDepth > depthSpan;
	if (isWhollyShort && depthSpan <= MIN_ALIGNMENT * Distance(near.world, far.world)) return false;

	updateClip.camDirectionDotForFading_ONE_No_Fading =
		ExtensionsCamera::CameraDirectionDot(camera, near.world, far.world);
	near.world += (far.world - near.world) * (missingDepth / depthSpan);
	near.viewport = camera.ToViewport(near.world);
	// A beam that ends short of the plane shrinks to that point instead of being drawn backwards from it.
	if (isWhollyShort) far = {near.world, near.viewport, far.factor};
	WasClippingCameraNearPlane = true;
	wasCameraNearClipWPos = near.world;

	updateClip.wpos = near.world;
	FlareGroups::GetIDOrUpdate(FlareGroupClip_ID, updateClip);
	return true;
}

// Turns the bones so that z runs along the beam and y across it on screen.
void VolumeLaser::setupBones(const Camera& camera, const End& near, const End& far, float screenLength) {
	constexpr float END_ON_LENGTH = 1e-3f; // about a pixel: below it the beam is a disc facing the camera
	const Quat view = camera.Owner().Rotation();
	Vec3 along = view * Vec3::Right, across = view * Vec3::Up;
	if (screenLength > END_ON_LENGTH) {
		const Vec3 onScreen = (far.viewport - near.viewport) / screenLength;
		along = far.world - near.world;
		across = view * Vec3{onScreen.y * camera.Aspect(), -onScreen.x, 0};
	}
	const Quat rotation = LookRotation(along, across);
	laserRenderer.UpdateBones(near.world, far.world, rotation, rotation);
}

// The more the beam points into the screen, the longer its caps are, which offsets their foreshortening.
void VolumeLaser::stretchBones(const End& near, const End& far, float screenLength) {
	const float steepness = std::abs(Atan2((far.viewport.z - near.viewport.z) / zCameraSqueeze, screenLength));
	const float stretch = Pow(steepness / std::numbers::pi_v<float>, 1.4f);
	float nearCap = (1 + 4 * stretch) * width;
	if (WasClippingCameraNearPlane) nearCap = std::min(nearCap, nearClipSafe);
	laserRenderer.boneStart->SetLocalScale(Vec3{width, width, nearCap} * near.factor);
	laserRenderer.boneEnd->SetLocalScale(Vec3{width, width, (1 + 30 * stretch) * width} * far.factor);
}
