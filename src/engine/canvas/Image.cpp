/*
 * Draws the left part of a texture by cropping it: a fill amount of 0.25 shows a quarter of the
 * texture on a quarter of the width, and 0 adds no quad.
 */
#include "engine/canvas/Image.h"

#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"

DESCRIBE(Image, (texture, fillAmount), ())

void Image::SetFillAmount(float fraction) {
	fillAmount = fraction;
	DirtyVertices();
}

void Image::Fill(VertexBuilder& builder) {
	Rect rect = Rectangle().LocalRect();
	const float fraction = Clamp01(fillAmount);
	rect.w *= fraction;
	if (fraction > 0) builder.AddQuad(rect, {0, 0, fraction, 1}, ToColor32(color));
}
