#include "engine/canvas/Image.h"

#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"

DESCRIBE(Image, (picture, fillAmount, maskable), ())

void Image::SetFillAmount(float part) {
	fillAmount = part;
	DirtyVertices();
}

void Image::Fill(VertexBuilder& builder) {
	Rect rect = Rectangle().LocalRect();
	const float part = Clamp01(fillAmount);
	rect.w *= part;
	if (part > 0) builder.AddQuad(rect, {0, 0, part, 1}, ToColor32(color));
}
