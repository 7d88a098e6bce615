#pragma once

#include "engine/render/Texture.h"
#include "palette/ColorSet.h"

// A lookup texture together with its color set.
struct ZelTexture {
	Ref<Texture> texture;
	ColorSet color = ColorSet::Brown;

	bool IsValid() const { return Alive(texture); }
	static ZelTexture Null() { return {nullptr, ColorSet::Gray}; }
};
