#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Texture.h"

// Bakes direction maps for a surface with concentric grooves, like turned metal. Directions are encoded as in a normal
// map. The files go to "Assets/Art/debug" in the CaptureFolder, and the last map is shown as "_Anis" on this object.
class bake_Anisotropy : public EngBehavior {
	COMPONENT(bake_Anisotropy, EngBehavior)

public:
	void createOne(); // every spread angle, with 360 loops
	void createAll(); // every spread angle, with every loop count
	void renderWithLoops(float loopCount);

	// Fills the pixels closer to (ox, oy) than `distLimit` half widths. The direction swings by `spread` degrees around
	// the surface normal, and its phase grows by `loopCount` radians per half width.
	void fillCircle(float ox, float oy, float loopCount, float spread, float distLimit);
	void fillOneTile(float loopCount, float spread); // tileable: circles at the corners and the center
	void saveTex(const std::string& name, float loopCount, float angle) const;

	Ref<Texture> tex;
	float flattenValue = 1;     // has no effect
	Vec3 angleSpread{5, 45, 5}; // first, last and step, in degrees
	Vec3 loops{310, 430, 30};   // first, last and step
	int width = 512, height = 512;
};
