#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

struct Glyph {
	float advance = 0; // pixels to the next glyph's pen position
	Rect box;          // pixels from the pen on the baseline, y up; a space has zero height
	Rect uv;           // the box in the atlas
};

// One typeface's glyphs at every requested size, packed row by row into an 8-bit coverage image.
class GlyphAtlas {
public:
	static constexpr int WIDTH = 2048, HEIGHT = 2048;

	explicit GlyphAtlas(const std::string& file); // an unreadable file is logged and leaves all glyphs empty
	~GlyphAtlas();

	Glyph Find(char32_t codePoint, int pixelSize); // rasterizes it on first use
	float Ascent(int pixelSize) const;             // from the baseline to the top of a line
	float LineHeight(int pixelSize) const;

	std::span<const uint8_t> Coverage() const { return coverage_; } // row 0 is the bottom
	Int2 TakeChangedRows();                                         // first row and count, since the last call
	// Increases when the atlas was full and got cleared, which invalidates all earlier UVs.
	int Generation() const { return generation_; }

private:
	struct Face;
	std::unique_ptr<Face> face_;
	std::vector<uint8_t> coverage_;
	std::unordered_map<uint64_t, Glyph> glyphs_;
	Int2 pen_;          // where the next glyph goes
	int rowHeight_ = 0; // of the row being filled
	int changedFrom_ = HEIGHT, changedTo_ = 0;
	int generation_ = 0;
};
