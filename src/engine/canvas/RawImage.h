#pragma once

#include "engine/canvas/Graphic.h"

// A part of a texture over the rectangle; without a texture nothing is drawn.
class RawImage : public Graphic {
	COMPONENT(RawImage, Graphic)
public:
	Ref<Texture> texture;
	Rect uvRect{0, 0, 1, 1}; // beyond 0..1 the texture repeats, if its wrap mode says so

	void SetTexture(const Ref<Texture>& newTexture);
	void SetUvRect(Rect rect);
	Ref<Texture> MainTexture() const override { return texture; }

protected:
	void Fill(VertexBuilder& builder) override;
};
