#pragma once

#include "core/containers/Recyclable.h"
#include "visuals/flares/FlareUpdateSettings.h"
#include "visuals/lasers/BoneLaserRenderer.h"

class Camera;

// A glowing beam between two world points, used for every shot, missile trail and laser barrier. It is a flat capsule
// that is turned to face the camera each frame. Where it passes the camera it is cut off and lights a lens flare.
//
// Take one from VolumeLaserManager, call SetNewCoords whenever it moves, and free it when done.
class VolumeLaser : public Pooled<VolumeLaser> {
public:
	enum class ClippingMode {
		NoClipping, // hidden as soon as either end is behind the near plane
		ClipAll     // hidden only when both are; otherwise the nearer end is pulled forward
	};

	// Clipped beams end this far beyond the camera's near plane, which leaves room for the cap.
	static constexpr float nearClipSafe = 0.8f;
	static float SafeNearPlane();

	static VolumeLaser* GetLaser(ColorSet color);
	static void Warmup(int elementsCount);
	static int ActiveCount();
	// Projects every active laser again. Call it once per frame, after the camera has moved.
	static void LateRecalculateAllBoneTransforms();
	static void Realign2World(Vec3 offset);

	void Init(ColorSet color, ClippingMode clip);
	void recycle();

	// Stores the ends for the next projection. The factors scale the beam's width at each end, not its color.
	void SetNewCoords(Vec3 new0, Vec3 new1, float br0, float br1);
	Vec3 From() const { return lateNew0; }
	Vec3 To() const { return lateNew1; }
	// Poses the beam for the projection camera now, and shows or hides it.
	void updateProjection();
	void show() { laserRenderer.FastShow(); }
	void hide();

	const Ref<SceneObject>& myGO() const { return _myGO; }
	BoneLaserRenderer& LaserRenderer() { return laserRenderer; }

	float width = 1; // half-width in world units
	// A beam that is short on screen is flattened towards the depth of its nearer end, so that it never thins out when
	// seen end-on. Both are on-screen lengths in viewport units.
	float fadeMaxBrightDist = 0.04f, fadeStartDist = 0.3f;
	float zCameraSqueeze = 20; // depth that counts as much as one screen of length when the caps are stretched
	ClippingMode clipMode = ClippingMode::ClipAll;

	// Whether the last projection pulled the nearer end forward, and to where.
	bool WasClippingCameraNearPlane = false;
	Vec3 wasCameraNearClipWPos;

private:
	struct End;

	bool processWorldCornerPoints(const Camera& camera);
	bool ClipToSafePlane(const Camera& camera, End& near, End& far);
	void setupBones(const Camera& camera, const End& near, const End& far, float screenLength);
	void stretchBones(const End& near, const End& far, float screenLength);

	Ref<SceneObject> _myGO;
	BoneLaserRenderer laserRenderer;
	int FlareGroupClip_ID = 0;
	FlareUpdateSettings updateClip;
	Vec3 lateNew0, lateNew1;
	float lateBrightness0 = 1, lateBrightness1 = 1;
};
