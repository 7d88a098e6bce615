#pragma once

#include "engine/canvas/GlyphAtlas.h"
#include "engine/render/Texture.h"

class Font : public Object {
public:
	explicit Font(const std::string& file) : atlas_(file) {}
	static const Ref<Font>& Default();

	GlyphAtlas& Atlas() { return atlas_; }
	const Ref<Texture>& Picture(); // with all letters asked for so far
	// Draws letters ahead of their first use.
	void Request(std::string_view letters, int pixelSize);

private:
	GlyphAtlas atlas_;
	Ref<Texture> picture_;
};

// Cuts the first character off a UTF-8 text; a broken one counts as one byte.
char32_t NextLetter(std::string_view& text);
