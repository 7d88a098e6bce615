#pragma once

#include "engine/render/Texture.h"

// A texture that a camera can render into.
class RenderTexture : public Texture {
public:
	RenderTexture(int width, int height, int depthBits = 0) : Texture(width, height), depthBits_(depthBits) {}
	int DepthBits() const { return depthBits_; }

private:
	int depthBits_;
};
