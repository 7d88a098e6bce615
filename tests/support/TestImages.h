// Textures made from a function, and engines that draw them.
#pragma once

#include "engine/render/Texture.h"
#include "support/TestApp.h"

// `colorAt(x, y)` gives the Color of each pixel.
template<class ColorAt> Ref<Texture> MakeTexture(int width, int height, ColorAt colorAt) {
	const Ref<Texture> texture = New<Texture>(width, height);
	for (int y = 0; y < height; y++)
		for (int x = 0; x < width; x++) texture->SetPixel(x, y, colorAt(x, y));
	texture->Apply();
	return texture;
}

inline Ref<Texture> MakeFlatTexture(int width, int height, Color color) {
	return MakeTexture(width, height, [&](int, int) { return color; });
}

// An App that draws off screen at this size.
inline AppSettings DrawingSettings(int width, int height) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.width = width;
	settings.height = height;
	return settings;
}
