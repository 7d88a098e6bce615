#pragma once

#include "engine/render/Texture.h"
#include "palette/ColorSet.h"

// A texture that light is drawn through, with the colours that it was made in.
struct ZelTexture {
	Ref<Texture> texture;
	ColorSet color = ColorSet::Brown;

	bool IsValid() const { return Alive(texture); }
	static ZelTexture Null() { return {nullptr, ColorSet::Gray}; }
};
