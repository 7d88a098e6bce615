/*
 * Copies a template into a pooled group and drives its elements together. Each update dims the
 * settings once for the whole group, then hands them to every element with a shared flicker
 * decision. The frame number stored on the way lets FlareGroups find the groups that missed a
 * frame.
 */
#include "visuals/flares/FlareGroup.h"

#include "core/helpers/ExtensionsCamera.h"
#include "engine/base/Random.h"
#include "visuals/flares/FlareManager.h"

FlareAnimation& FlareGroupTemplate::AddPreSetFlare(std::string_view refname) {
	// The deque keeps this reference valid while more elements are appended.
	FlareAnimation& element = elements.emplace_back();
	element.flareRefName = refname;
	return element;
}

void FlareGroupTemplate::SetPreset_BrightnessNoise() {
	randomEffect = GroupRandomEffect::BrightnessNoise;
	randomRange = {-0.12f, 0.12f};
}

FlareGroup* FlareGroup::GetGroup(const FlareGroupTemplate& preset) {
	FlareGroup* group = Pool().Get();
	group->preset_ = &preset;
	group->killMode = KillMode::Immediate;
	// -1 makes the first update draw random values even between flicker frames.
	group->lastFrameWeGotUpdated = -1;
	for (const FlareAnimation& element : preset.elements)
		group->usedFlareAnimations.push_back(FlareAnimation::NewFlare(element));
	return group;
}

void FlareGroup::UpdateGroupThisFrame(FlareUpdateSettings settings) {
	constexpr float FOG_DISTANCE = 90;
	const float fog = ExtensionsCamera::LerpForFog(*FlareManager::ViewCam(), FOG_DISTANCE, settings.CalcVPos().z);
	settings.groupBrightness *= (1 - fog) * settings.camDirectionDotForFading_ONE_No_Fading;
	const bool flickers = lastFrameWeGotUpdated < 0 || FlareManager::IsFlickerFrame();
	if (preset_->randomEffect == GroupRandomEffect::BrightnessNoise) {
		// With a range of -0.12..0.12 this is a factor of 0.88 to 1.12, held until the next
		// flicker.
		if (flickers) brightnessNoise_ = 1 + Random::Range(preset_->randomRange.x, preset_->randomRange.y);
		settings.groupBrightness *= brightnessNoise_;
	}

	lastFrameWeGotUpdated = FlareManager::NextUpdateFrameNumber();
	for (FlareAnimation* element : usedFlareAnimations) element->updateThisFrame(settings, flickers);
}

bool FlareGroup::WasUpdatedThisFrame() const { return lastFrameWeGotUpdated == FlareManager::NextUpdateFrameNumber(); }

void FlareGroup::KillMe(KillMode mode) {
	// recycle() passes this on to the elements. A plain Recycle() leaves the Immediate from
	// GetGroup.
	killMode = mode;
	Recycle();
}

void FlareGroup::recycle() {
	for (FlareAnimation* element : usedFlareAnimations) element->KillMe(killMode);
	usedFlareAnimations.clear();
}
