#pragma once

#include "engine/canvas/RawImage.h"
#include "engine/frame/Schedule.h"
#include "engine/render/RenderTexture.h"

namespace TextureHelpers {
// Makes the texture when it has another size or isn't there yet. The new one keeps the settings of the old.
void ReAllocate(Ref<RenderTexture>& texture, int width, int height);
void ReAllocateCPU(Ref<Texture>& texture, int width, int height);
void ReAllocateCopy(Ref<Texture>& texture, int width, int height); // the first one with alpha in front

void SetPixelBlock(Texture& texture, int x, int y, int x2, int y2, Color color); // up to x2 and y2; then apply it
Ref<Texture> CreatePixelColor(Color color);
constexpr Rect SwapY(Rect pixels, int height) { // the same place counted from the other edge
	return {pixels.x, float(height) - (pixels.y + pixels.h) - 1, pixels.w, pixels.h};
}
Color GetPixel(const Texture& texture, Vec2 uv); // 0..1 from edge to edge; beyond, as the texture wraps
}

namespace ExtensionsTween {
// From the image's present colour.
Handle TweenRGBA(RawImage& image, Color target, float seconds, std::function<void()> finished = {});
}
