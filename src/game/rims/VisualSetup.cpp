/*
 * Prepares pooled rim setups and decides whether a rim runs on into a neighboring bit.
 * `NewVisualSetup` hands out a setup with default display settings, which callers may then change,
 * and `recycle` drops what it refers to.
 */
#include "game/rims/VisualSetup.h"

#include "game/tunnel/WorldCreator.h"
#include "palette/TextureGenerator.h"

#include <algorithm>

CountedRef<VisualSetup> VisualSetup::NewVisualSetup(const CountedRef<RimSetup>& rim, const ZelTexture& texture,
													const ZelTexture& texture2) {
	// The pool may return a used object, so the display settings are assigned again here rather
	// than left to the member initializers.
	CountedRef<VisualSetup> setup = Pool().Get();
	setup->rimSetup_Shared = rim;
	setup->vsTexture = texture.IsValid() ? texture : ZelTexture::Null();
	setup->vsTexture2 = texture2.IsValid() ? texture2 : TextureGenerator::GetBlackTexture();
	setup->textureLightingScale = TextureGenerator::GetLightingScale(texture.texture).value_or(0);
	setup->globalBrightness = 1;
	setup->materialType = KeshMaterialType::Rim;
	setup->fadeIn = setup->fadeOut = true;
	setup->renderRange = {0, 1};
	setup->fadeLengthInMeters = WorldCreator::DefaultBitFadeMeters();
	setup->gfxHorizontal = false;
	return setup;
}

void VisualSetup::recycle() {
	rimSetup_Shared = nullptr;
	vsTexture = vsTexture2 = ZelTexture::Null();
	// A reused setup must not seem to continue a rim from the bit it was last drawn on.
	seam.bit = nullptr;
}

bool VisualSetup::Matches(std::span<const CountedRef<VisualSetup>> others, CompareMode mode) const {
	// Both sides must touch the shared border. For `Next`, a rim with range {0, 0.5} ends early
	// and fails here, while {0, 1} passes if the matching one starts at 0.
	const bool reachesThem = mode == CompareMode::Next ? renderRange.y >= 1 : renderRange.x <= 0;
	if (!reachesThem) return false;
	const auto same = std::ranges::find_if(others, [this](const CountedRef<VisualSetup>& other) {
		// Cross-sections are compared by identity, so two rims with equal points but separate
		// `RimSetup` objects do not match.
		return other->vsTexture.texture == vsTexture.texture && other->vsTexture2.texture == vsTexture2.texture &&
			   other->globalBrightness == globalBrightness && other->rimSetup_Shared.get() == rimSetup_Shared.get();
	});
	if (same == others.end()) return false;
	return mode == CompareMode::Next ? (*same)->renderRange.x <= 0 : (*same)->renderRange.y >= 1;
}
