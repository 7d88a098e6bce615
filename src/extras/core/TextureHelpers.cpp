#include "extras/core/TextureHelpers.h"

#include <cmath>

template<class T, class Make> static void Renew(Ref<T>& texture, int width, int height, Make make) {
	const Ref<T> old = Alive(texture) ? texture : nullptr;
	if (old != nullptr && old->Width() == width && old->Height() == height) return;
	texture = make(old.Get());
	if (old == nullptr) return;
	texture->SetWrapMode(old->WrapMode());
	texture->SetFilterMode(old->FilterMode());
	Destroy(*old);
}

void TextureHelpers::ReAllocate(Ref<RenderTexture>& texture, int width, int height) {
	Renew(texture, width, height,
		  [&](RenderTexture* old) { return New<RenderTexture>(width, height, old ? old->DepthBits() : 0); });
}

static void Renew(Ref<Texture>& texture, int width, int height, Texture::Format first) {
	Renew(texture, width, height,
		  [&](Texture* old) { return New<Texture>(width, height, old ? old->PixelFormat() : first, old != nullptr); });
}
void TextureHelpers::ReAllocateCPU(Ref<Texture>& texture, int width, int height) {
	Renew(texture, width, height, Texture::Format::RGBA32);
}
void TextureHelpers::ReAllocateCopy(Ref<Texture>& texture, int width, int height) {
	Renew(texture, width, height, Texture::Format::ARGB32);
}

void TextureHelpers::SetPixelBlock(Texture& texture, int x, int y, int x2, int y2, Color color) {
	texture.SetPixels(x, y, x2 - x, y2 - y, std::vector<Color>((x2 - x) * (y2 - y), color));
}

Ref<Texture> TextureHelpers::CreatePixelColor(Color color) {
	const Ref<Texture> texture = New<Texture>(1, 1);
	texture->SetPixel(0, 0, color);
	texture->Apply(true);
	return texture;
}

Color ExtensionsTexture::GetPixel(const Texture& texture, Vec2 uv) {
	return texture.Pixel(ToInt(std::floor(uv.x * float(texture.Width()))),
						 ToInt(std::floor(uv.y * float(texture.Height()))));
}

Handle ExtensionsTween::TweenRGBA(RawImage& image, Color target, float seconds, std::function<void()> finished) {
	return Tween(
		seconds,
		[image = Ref<RawImage>(&image), from = image.color, target](float t) {
			image->color = Lerp(from, target, t);
			image->DirtyVertices();
		},
		std::move(finished));
}
