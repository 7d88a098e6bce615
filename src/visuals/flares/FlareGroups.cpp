/*
 * Keeps a registry of living flare groups and maps the callers' ids to them. GetIDOrUpdate finds
 * or starts a group and updates it at once; DoUpdateTickAllGroups then recycles the groups that
 * went without an update in the frame. The screen burn is such a caller too, with its id held in
 * the registry. Templates are found by name in flareGroups, and each group keeps a pointer to its
 * template, so templates must stay in place while groups live.
 */
#include "visuals/flares/FlareGroups.h"

#include "engine/objects/Describe.h"
#include "visuals/effects/ScreenLayer.h"
#include "visuals/flares/FlareManager.h"

#include <algorithm>
#include <stdexcept>

DESCRIBE(FlareGroups,
		 (curveScale2Brightness, curveScale2BrightnessSlow, animLinearZeroToOne, animLinearOneToZero, animLinearInOut,
		  animSmoothInOut, animSmoothCenterInOut, animSmoothIn, curveSmoothFadeOut, curveSmoothFadeOutSlow,
		  animCenterFadeDistance, animCenterAppearFade, animOutsideAppear, animOutsideAppearTight, animVignetPower,
		  animVignetLocation, curveLinearUp, curveLinearUpFast, animLinearUpSlow, animScaleUpFaster),
		 ())

namespace {
struct Registered {
	int id;
	FlareGroup* group;
};

struct Registry {
	// Living groups only. Ids are never reused, so a lower id than `uniqueFlareID` that is missing here has ended.
	std::vector<Registered> registeredGroups;
	int uniqueFlareID = 1;
	int FlareGroup_FullScreenBurn_ID = FlareGroups::INVALID_FLARE_ID;

	Registry() { registeredGroups.reserve(50); }

	FlareGroup* Find(int id) const {
		const auto found = std::ranges::find(registeredGroups, id, &Registered::id);
		return found == registeredGroups.end() ? nullptr : found->group;
	}
};

Registry& State() { return PerApp<Registry>(); }

// Shows the burn ring while the previous frame had a lit HDR flare.
void UpdateHDREffect() {
	const float power = Clamp01(FlareManager::BrightnessRaw());
	// Without an update the ring misses the frame, and the sweep in DoUpdateTickAllGroups ends it.
	if (power <= 0) return;
	const Camera& camera = *FlareManager::ViewCam();
	FlareGroups::GetIDOrUpdate(State().FlareGroup_FullScreenBurn_ID,
							   {.groupTypeName = std::string(FlareGroups::GroupName_FullScreenBurn),
								.overrideColor_maybe_not_used = ColorSet::Gray,
								.wpos = camera.FromViewport({0, 0, ScreenLayerDepth(camera)}),
								.groupGlobalScale = 1,
								.groupBrightness = power,
								.camDirectionDotForFading_ONE_No_Fading = 1});
}
} // namespace

bool FlareGroups::GetIDOrUpdate(int& id, const FlareUpdateSettings& settings) {
	Registry& registry = State();
	// With uniqueFlareID at 3, the ids 0 to 2 pass. Of these, 0 and the ended ones find no group
	// and get a new one.
	if (id < 0 || id >= registry.uniqueFlareID) return false; // never handed out
	FlareGroup* group = registry.Find(id);
	const bool isNew = !group;
	if (isNew) {
		// An unknown name throws here, before an id is used up or a group registered.
		group = FlareGroup::GetGroup(Template(settings.groupTypeName));
		id = registry.uniqueFlareID++;
		registry.registeredGroups.push_back({id, group});
	}
	group->UpdateGroupThisFrame(settings);
	return isNew;
}

void FlareGroups::ReleaseID(int& id, bool killImmediately) {
	if (FlareGroup* group = State().Find(id); group && killImmediately) {
		group->KillMe(KillMode::KeepViewPos); // not Immediate: its elements end by their own kill modes
		// Has to come before `id` is cleared, since the lambda copies its value to find the entry.
		std::erase_if(State().registeredGroups, [id](const Registered& entry) { return entry.id == id; });
	}
	id = INVALID_FLARE_ID;
}

void FlareGroups::DoUpdateTickAllGroups(float /*gameTick*/, float /*guiTick*/) {
	// The burn ring is updated before the sweep, which would otherwise end it as stale.
	UpdateHDREffect();
	std::erase_if(State().registeredGroups, [](const Registered& entry) {
		if (entry.group->WasUpdatedThisFrame()) return false;
		entry.group->Recycle();
		return true;
	});
}

const FlareGroup* FlareGroups::Find(int id) { return State().Find(id); }

const FlareGroupTemplate& FlareGroups::Template(std::string_view name) {
	for (const FlareGroupTemplate& preset : instance()->flareGroups) {
		if (preset.groupName == name) return preset;
	}
	throw std::out_of_range("no flare group named " + std::string(name));
}
