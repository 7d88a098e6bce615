#pragma once

#include "visuals/flares/FlareAnimation.h"

#include <deque>

enum class GroupRandomEffect { None, BrightnessNoise };

// The recipe for a lens flare, from which FlareGroup instances are copied.
struct FlareGroupTemplate {
	std::string groupName;
	GroupRandomEffect randomEffect = GroupRandomEffect::None;
	Vec2 randomRange;
	std::deque<FlareAnimation> elements;

	// Appends an element that shows the named flare mesh, and returns it to be set up.
	FlareAnimation& AddPreSetFlare(std::string_view refname);
	void SetPreset_BrightnessNoise(); // the whole flare flickers
};

// One lens flare in use: pooled copies of a template's elements.
class FlareGroup : public Pooled<FlareGroup> {
public:
	using GroupRandomEffect = ::GroupRandomEffect;

	static FlareGroup* GetGroup(const FlareGroupTemplate& preset);
	// Dims the settings by distance, facing and flicker, then updates every element.
	void UpdateGroupThisFrame(FlareUpdateSettings settings);
	bool WasUpdatedThisFrame() const;
	void KillMe(KillMode mode);
	void recycle();

	int Count() const { return int(usedFlareAnimations.size()); }
	const FlareAnimation& GetFlareData(int index) const { return *usedFlareAnimations.at(index); }

private:
	const FlareGroupTemplate* preset_ = nullptr;
	KillMode killMode = KillMode::Immediate;
	int lastFrameWeGotUpdated = -1;
	float brightnessNoise_ = 1;
	std::vector<FlareAnimation*> usedFlareAnimations;
};
