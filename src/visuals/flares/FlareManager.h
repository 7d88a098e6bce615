#pragma once

#include "core/runtime/Singleton.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"
#include "visuals/flares/FlareModes.h"

class Camera;

// Keeps the live flares: the single elements of all lens flares on screen. Owners push their values every frame, and a
// flare that gets no update goes dark. Game code asks FlareGroups for whole lens flares instead of calling this.
class FlareManager : public Singleton<FlareManager> {
	COMPONENT(FlareManager, Singleton)

public:
	static constexpr float FlareOverbrightValue = 2; // the flare power that blacks out the scene

	// Updates the live flare `id` for this frame. With id 0 it creates one first, stores its id and returns true.
	static bool setupUpdateHelper(int& id, std::string_view refName, ColorSet color, LightningCurve type,
								  BrightnessMode brightMode, KillMode killMode, Vec3 wpos, float scale,
								  float flareAngleDeg, float brightness, Vec2 vignet);
	// Clears `id`. The flare fades out by its kill mode, or goes dark in the next tick with `killImmediately`.
	static void ReleaseID(int& id, bool killImmediately);
	// Fades and draws all live flares. Call it once per frame, after FlareGroups::DoUpdateTickAllGroups.
	static void TickAllFlares(float gameTick, float guiTick);
	static int NextUpdateFrameNumber();
	static bool IsFlickerFrame(); // whether flares draw new random values: in each frame, but at most 60 times a second
	static int LiveCount();

	// The frame's flare power is the brightness of the newest lit HDR flare; the scene is dimmed by the multiplier.
	static float BrightnessRaw();
	static float BrightnessMultiplier();
	static void AddGlobalBrightness(float value); // replaces the flare power

	static Ref<Camera> ViewCam();
	static SceneObject& rootScreenEffectLayer();
	static void Warmup();

	void initSingleton() override {}

protected:
	void OnStart() override;

private:
	// Parent of all flare objects: an unrotated child of the view camera, as flares only turn about their own z axis.
	Ref<SceneObject> rootRenderingActiveFlareGroups;
};
