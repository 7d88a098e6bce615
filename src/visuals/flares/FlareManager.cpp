/*
 * Keeps one per-app list of flares and runs their life cycle. During a frame, owners push values
 * into entries through setupUpdateHelper or give them up through ReleaseID, which only marks them.
 * TickAllFlares then ticks the list, sweeps out released entries that have gone dark, and prepares
 * the frame number and flicker flag for the next frame. Ids count up from 1, so 0 can mean that an
 * owner has no flare.
 */
#include "visuals/flares/FlareManager.h"

#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "game/player/Player.h"
#include "visuals/flares/FlareLive.h"
#include "visuals/flares/FlareMesh.h"

#include <algorithm>

DESCRIBE(FlareManager, (rootRenderingActiveFlareGroups), ())

namespace {
struct LiveFlares {
	std::vector<FlareLive> registeredFlareLives; // in ascending id order
	int uniqueFlareID = 1;
	int nextUpdateFrameNumber = 0;
	float globalFlarePowerThisFrame = 0;
	float framesSinceFlicker = 0; // at 60 frames a second
	bool isFlickerFrame = true;

	LiveFlares() { registeredFlareLives.reserve(100); }

	FlareLive* Find(int id) {
		// The binary search relies on ascending ids: new flares go to the back with a higher id,
		// and erasing keeps the order. Do not keep the pointer, as adding or erasing flares can
		// move them.
		const auto found = std::ranges::lower_bound(registeredFlareLives, id, {}, &FlareLive::id);
		return found != registeredFlareLives.end() && found->id == id ? &*found : nullptr;
	}

	// Decides on the coming frame. A faster display skips some, since the eye would average a faster flicker.
	void StepFlicker() {
		const float frame = Clock::FrameWeight();
		framesSinceFlicker += frame;
		// Half a frame of tolerance picks the frame closest to the due time. With a weight of 0.5
		// the limit is 0.75, so sums of 0.5 and 1 skip one frame and flicker on the next.
		isFlickerFrame = framesSinceFlicker >= 1 - frame / 2;
		if (isFlickerFrame) framesSinceFlicker -= 1;
	}
};

LiveFlares& State() { return PerApp<LiveFlares>(); }
} // namespace

void FlareManager::OnStart() {
	Singleton::OnStart();
	Warmup();
}

void FlareManager::Warmup() {
	const GlobalPoolWarmingMode warming;
	FlareMesh::Warmup();
}

bool FlareManager::setupUpdateHelper(int& id, std::string_view refName, ColorSet color, LightningCurve type,
									 BrightnessMode brightMode, KillMode killMode, Vec3 wpos, float scale,
									 float flareAngleDeg, float brightness, Vec2 vignet) {
	const bool isNew = id == 0;
	if (isNew) {
		id = State().uniqueFlareID++;
		State().registeredFlareLives.push_back({id, std::string(refName), color, type, killMode, brightMode});
	}
	// An id that is no longer listed changes nothing.
	if (FlareLive* flare = State().Find(id)) {
		flare->lastKnownWPos = wpos;
		flare->targetScale = scale;
		flare->flareAngleDeg = flareAngleDeg;
		flare->targetBrightness = brightness;
		flare->vignetPower = {vignet.x, vignet.y, 0, 0};
		flare->isGoingToDie = false;
	}
	return isNew;
}

void FlareManager::ReleaseID(int& id, bool killImmediately) {
	if (FlareLive* flare = State().Find(id)) {
		flare->isReleased = true;
		if (killImmediately) flare->killMode = KillMode::Immediate;
	}
	id = 0;
}

void FlareManager::TickAllFlares(float gameTick, float /*guiTick*/) {
	LiveFlares& state = State();
	state.globalFlarePowerThisFrame = 0;
	for (FlareLive& flare : state.registeredFlareLives) flare.Tick(gameTick);
	// An unreleased flare stays even when dark, since its owner still holds the id.
	std::erase_if(state.registeredFlareLives,
				  [](const FlareLive& flare) { return flare.isReleased && !flare.IsLit(); });
	++state.nextUpdateFrameNumber;
	state.StepFlicker();
}

int FlareManager::NextUpdateFrameNumber() { return State().nextUpdateFrameNumber; }
bool FlareManager::IsFlickerFrame() { return State().isFlickerFrame; }
int FlareManager::LiveCount() { return int(State().registeredFlareLives.size()); }

float FlareManager::BrightnessRaw() { return State().globalFlarePowerThisFrame; }
// A power of 0.5 gives 0.75; 2 or more gives 0.
float FlareManager::BrightnessMultiplier() { return 1 - Clamp01(BrightnessRaw() / FlareOverbrightValue); }
void FlareManager::AddGlobalBrightness(float value) { State().globalFlarePowerThisFrame = value; }

Ref<Camera> FlareManager::ViewCam() { return Player::GetViewCam(); }
SceneObject& FlareManager::rootScreenEffectLayer() { return *instance()->rootRenderingActiveFlareGroups; }
