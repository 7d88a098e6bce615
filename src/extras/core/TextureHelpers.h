#pragma once

#include "engine/canvas/RawImage.h"
#include "engine/frame/Schedule.h"
#include "engine/render/RenderTexture.h"

namespace TextureHelpers {
// Creates the texture if it is missing or has another size. The new texture inherits the old one's settings.
void ReAllocate(Ref<RenderTexture>& texture, int width, int height);
void ReAllocateCPU(Ref<Texture>& texture, int width, int height);
void ReAllocateCopy(Ref<Texture>& texture, int width, int height); // defaults to ARGB32

void SetPixelBlock(Texture& texture, int x, int y, int x2, int y2, Color color); // x2, y2 exclusive; call Apply after
Ref<Texture> CreatePixelColor(Color color);
constexpr Rect SwapY(Rect pixels, int height) { // flips the rectangle vertically
	return {pixels.x, float(height) - (pixels.y + pixels.h) - 1, pixels.w, pixels.h};
}
} // namespace TextureHelpers

namespace ExtensionsTexture {
Color GetPixel(const Texture& texture, Vec2 uv); // UVs outside 0..1 follow the wrap mode
} // namespace ExtensionsTexture

namespace ExtensionsTween {
// Starts from the image's current color.
Handle TweenRGBA(RawImage& image, Color target, float seconds, std::function<void()> finished = {});
} // namespace ExtensionsTween
