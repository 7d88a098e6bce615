// The look of one rim on the bits that carry it: its cross-section, two textures, brightness, and where on a bit it
// starts, ends and fades.
#pragma once

#include "game/rims/RimSetup.h"
#include "mesh/KeshMaterialType.h"
#include "palette/ZelTexture.h"

class WorldBit;

class VisualSetup : public Pooled<VisualSetup> {
public:
	enum class CompareMode { Prev, Next };

	static CountedRef<VisualSetup> NewVisualSetup(const CountedRef<RimSetup>& rim, const ZelTexture& texture,
												  const ZelTexture& texture2 = ZelTexture::Null());
	void recycle();

	// The light that the rim emits: the fraction of the circle it covers times its texture's lightness.
	float CalcBrightness() const { return rimSetup_Shared->rimTotalFillArea * textureLightingScale; }

	// Whether the rim continues on a neighboring bit with these setups, in which case it must not fade at that end.
	bool Matches(std::span<const CountedRef<VisualSetup>> others, CompareMode mode) const;

	CountedRef<RimSetup> rimSetup_Shared;
	ZelTexture vsTexture, vsTexture2;
	float textureLightingScale = 0;
	float globalBrightness = 1;
	KeshMaterialType materialType = KeshMaterialType::Rim;
	bool fadeIn = true, fadeOut = true;
	Vec2 renderRange{0, 1}; // as fractions of the bit
	float fadeLengthInMeters = 10;
	bool gfxHorizontal = false; // the profile runs along the bit instead of across the rim

	// The rim's last ring on the most recently drawn bit. The next bit starts with exactly these vertices, since a
	// hairline crack between the two would sparkle.
	struct Seam {
		const WorldBit* bit = nullptr;
		std::vector<Vec3> ring;
	};
	Seam seam;
};
