#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

struct Glyph {
	float advance = 0; // pixels from this letter's pen position to the next one's
	Rect box;          // pixels from the pen on the base line, y up; a blank has no height
	Rect uv;           // where the box lies in the atlas
};

// The letters of one typeface at every size that texts have asked for, packed into one picture of coverage.
class GlyphAtlas {
public:
	static constexpr int WIDTH = 2048, HEIGHT = 2048;

	explicit GlyphAtlas(const std::string& file); // an unreadable file is logged and leaves every letter blank
	~GlyphAtlas();

	Glyph Find(char32_t letter, int pixelSize); // draws it at its first use
	float Ascent(int pixelSize) const;          // from the base line to the top of a line
	float LineHeight(int pixelSize) const;

	std::span<const uint8_t> Coverage() const { return coverage_; } // row 0 = bottom
	Int2 TakeChangedRows();                                         // the first and how many since the last call
	// Grows when the picture was full and started anew: whoever kept a place in it has to ask again.
	int Generation() const { return generation_; }

private:
	struct Face;
	std::unique_ptr<Face> face_;
	std::vector<uint8_t> coverage_;
	std::unordered_map<uint64_t, Glyph> glyphs_;
	Int2 pen_;          // where the next letter goes
	int rowHeight_ = 0; // of the row that is being filled
	int changedFrom_ = HEIGHT, changedTo_ = 0;
	int generation_ = 0;
};
