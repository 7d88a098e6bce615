#pragma once

#include "engine/render/Texture.h"

// A region of an atlas texture. As an asset it is one line in a .sprite file:
//	sprite Button texture=Sprites/Atlas rect=0,0,64,32 border=8,8,8,8
class Sprite : public Object {
public:
	Sprite(Ref<Texture> atlas, Rect region, Vec4 borders = {})
		: texture(std::move(atlas)), rect(region), border(borders) {}

	Ref<Texture> texture;
	Rect rect;   // in texels, from the lower left corner
	Vec4 border; // left, bottom, right, top: the texels that slicing doesn't stretch
};
