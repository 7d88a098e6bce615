#pragma once

#include "engine/canvas/Graphic.h"

// A texture stretched over the rectangle, or without one a plain color.
class Image : public Graphic {
	COMPONENT(Image, Graphic)
public:
	Ref<Texture> texture;
	float fillAmount = 1; // the visible fraction, from the left

	void SetFillAmount(float fraction);
	Ref<Texture> MainTexture() const override { return texture == nullptr ? Texture::White() : texture; }

protected:
	void Fill(VertexBuilder& builder) override;
};
