#pragma once

#include "engine/canvas/GlyphAtlas.h"
#include "engine/render/Texture.h"

class Font : public Object {
public:
	explicit Font(const std::string& file) : atlas_(file) {}
	static const Ref<Font>& Default();
	// Atlas pixels per pixel of the virtual screen: follows the window's resolution, as far as the atlas has room.
	static float RasterScale();

	GlyphAtlas& Atlas() { return atlas_; }
	const Ref<Texture>& AtlasTexture(); // with every glyph requested so far
	// Rasterizes glyphs ahead of their first use.
	void Request(std::string_view characters, int pixelSize);

private:
	GlyphAtlas atlas_;
	Ref<Texture> texture_;
};

// Removes the first code point from a UTF-8 string and returns it. A malformed sequence yields its first byte.
char32_t NextCodePoint(std::string_view& text);
