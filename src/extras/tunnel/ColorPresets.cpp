#include "extras/tunnel/ColorPresets.h"

#include "engine/base/PerApp.h"
#include "palette/TextureGenerator.h"

#include <map>
#include <vector>

namespace {
struct Presets {
	std::map<VisualHelpers::ColorGroups, std::vector<ColorSet>> groups;
};
} // namespace

void VisualHelpers::initPresets() {
	const ColorInfo& brown = TextureGenerator::GetColorInfo(ColorSet::Brown);
	const ColorSet triad[] = {brown.me, brown.triadLeft, brown.triadRight};
	add(ColorGroups::RedPink, triad);
}

void VisualHelpers::add(ColorGroups group, std::span<const ColorSet> colors) {
	PerApp<Presets>().groups.try_emplace(group, colors.begin(), colors.end());
}

std::span<const ColorSet> VisualHelpers::presetGoodColorCombinations(ColorGroups group) {
	const auto& groups = PerApp<Presets>().groups;
	const auto found = groups.find(group);
	if (found == groups.end()) return {};
	return found->second;
}
