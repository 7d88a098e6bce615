#pragma once

#include "core/runtime/Singleton.h"
#include "visuals/flares/FlareGroup.h"

// Lens flares in immediate mode. A caller keeps an id (0 at first) and calls GetIDOrUpdate in every frame in which its
// flare should show. A flare that misses a frame ends by itself.
class FlareGroups : public Singleton<FlareGroups> {
	COMPONENT(FlareGroups, Singleton)

public:
	static constexpr std::string_view GroupName_NearClipLaser = "nearcliplaser";   // a beam passes the camera
	static constexpr std::string_view GroupName_PowerUp = "powerup";               // an enemy charges its shot
	static constexpr std::string_view GroupName_FullScreenBurn = "fullscreenburn"; // an HDR flare dazzles
	static constexpr int INVALID_FLARE_ID = 0;

	// Updates the flare `id` for this frame. If `id` is 0 or its flare has ended, starts a new one from the template
	// that the settings name, stores its id and returns true.
	static bool GetIDOrUpdate(int& id, const FlareUpdateSettings& settings);
	// Clears `id`. The flare ends now with `killImmediately`, otherwise after its first frame without an update.
	static void ReleaseID(int& id, bool killImmediately);
	// Runs the HDR effect and ends the flares that were not updated. Call it once per frame, after all updates.
	static void DoUpdateTickAllGroups(float gameTick, float guiTick);

	static const FlareGroup* Find(int id);                            // null once the flare has ended
	static const FlareGroupTemplate& Template(std::string_view name); // throws for an unknown name

	void initSingleton() override;

private:
	FlareGroupTemplate& AddTemplate(std::string_view name);
	void initGroup_NearClipLaser();
	void AddGhosts(FlareGroupTemplate& group) const;
	void initGroup_PowerUp();
	void initFullscreenHit();

	// Scale over an element's brightness.
	Curve curveScale2Brightness, curveScale2BrightnessSlow;
	// Over the distance from the screen center.
	Curve curveSmoothFadeOut, curveSmoothFadeOutSlow, curveLinearUp, curveLinearUpFast, animSmoothCenterInOut,
		animOutsideAppear, animOutsideAppearTight, animVignetLocation;
	// Available to further templates.
	Curve animLinearZeroToOne, animLinearOneToZero, animLinearInOut, animSmoothInOut, animSmoothIn,
		animCenterFadeDistance, animCenterAppearFade, animVignetPower, animLinearUpSlow, animScaleUpFaster;

	std::deque<FlareGroupTemplate> flareGroups;
};
