#pragma once

#include "engine/canvas/Graphic.h"

// A picture over the rectangle, or a plain one in its colour.
class Image : public Graphic {
	COMPONENT(Image, Graphic)
public:
	Ref<Texture> picture;
	float fillAmount = 1; // the part that is seen, from the left
	bool maskable = true;

	void SetFillAmount(float part);
	Ref<Texture> MainTexture() const override { return picture == nullptr ? Texture::White() : picture; }

protected:
	void Fill(VertexBuilder& builder) override;
};
