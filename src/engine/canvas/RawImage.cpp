/*
 * Draws a freely chosen texture region as one quad, and no quad without a live texture.
 */
#include "engine/canvas/RawImage.h"

#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"

DESCRIBE(RawImage, (texture, uvRect), ())

void RawImage::SetTexture(const Ref<Texture>& newTexture) {
	// The vertices depend only on whether there is a texture, so exchanging one for another needs
	// no rebuild.
	if (Alive(texture) != Alive(newTexture)) DirtyVertices();
	texture = newTexture;
}

void RawImage::SetUvRect(Rect rect) {
	uvRect = rect;
	DirtyVertices();
}

void RawImage::Fill(VertexBuilder& builder) {
	if (Alive(texture)) builder.AddQuad(Rectangle().LocalRect(), uvRect, ToColor32(color));
}
