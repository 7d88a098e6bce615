// How one strip of light looks on the bits of the tunnel that carry it: its shape, two textures, its brightness, and
// where on the bit it starts, ends and fades.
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

	// How much light the strip gives: the part of the circle that it covers, by the lightness of its texture.
	float CalcBrightness() const { return rimSetup_Shared->rimTotalFillArea * textureLightingScale; }

	// Whether the strip runs on into a neighbouring bit with these setups, so that it must not fade there.
	bool Matches(std::span<const CountedRef<VisualSetup>> others, CompareMode mode) const;

	CountedRef<RimSetup> rimSetup_Shared;
	ZelTexture vsTexture, vsTexture2;
	float textureLightingScale = 0;
	float globalBrightness = 1;
	KeshMaterialType materialType = KeshMaterialType::Rim;
	bool fadeIn = true, fadeOut = true;
	Vec2 renderRange{0, 1}; // part of the bit
	float fadeLengthInMeters = 10;
	bool gfxHorizontal = false; // the profile runs along the bit instead of across the rim

	// Where the strip left the bit that was drawn last. On the next one it starts with the very same corners: a hair
	// between them would glitter.
	struct Seam {
		const WorldBit* bit = nullptr;
		std::vector<Vec3> ring;
	};
	Seam seam;
};
