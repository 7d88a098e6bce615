#pragma once

#include "engine/canvas/Graphic.h"

// A region of a texture stretched over the rectangle. Without a texture it draws nothing.
class RawImage : public Graphic {
	COMPONENT(RawImage, Graphic)
public:
	Ref<Texture> texture;
	Rect uvRect{0, 0, 1, 1}; // may exceed 0..1; the texture's wrap mode then applies

	void SetTexture(const Ref<Texture>& newTexture);
	void SetUvRect(Rect rect);
	Ref<Texture> MainTexture() const override { return texture; }

protected:
	void Fill(VertexBuilder& builder) override;
};
