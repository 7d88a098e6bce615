#include "engine/canvas/GlyphAtlas.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <ft2build.h>
#include <utility>
#include FT_FREETYPE_H

// Extra letter spacing in ems, so that the glows of neighboring glyphs don't merge.
static constexpr float SPACING = 0.05f;
static constexpr int MARGIN = 1; // transparent pixels around each glyph, for bilinear filtering

struct GlyphAtlas::Face {
	FT_Library library = nullptr;
	FT_Face face = nullptr;

	~Face() {
		FT_Done_Face(face);
		FT_Done_FreeType(library);
	}
};

GlyphAtlas::GlyphAtlas(const std::string& file) : face_(std::make_unique<Face>()), coverage_(WIDTH * HEIGHT) {
	if (FT_Init_FreeType(&face_->library) || FT_New_Face(face_->library, file.c_str(), 0, &face_->face))
		Log::Error("expected a font", file);
}

GlyphAtlas::~GlyphAtlas() = default;

Glyph GlyphAtlas::Find(char32_t codePoint, int pixelSize) {
	const uint64_t key = uint64_t(pixelSize) << 32 | codePoint;
	if (const auto known = glyphs_.find(key); known != glyphs_.end()) return known->second;

	Glyph glyph;
	FT_Face face = face_->face;
	if (!face || pixelSize < 1 || FT_Set_Pixel_Sizes(face, 0, pixelSize) ||
		FT_Load_Char(face, codePoint, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT))
		return glyph;
	glyph.advance = face->glyph->linearHoriAdvance / 65536.0f + SPACING * pixelSize;

	const FT_Bitmap& bitmap = face->glyph->bitmap;
	const int width = bitmap.width + 2 * MARGIN;
	const int height = bitmap.rows + 2 * MARGIN;
	if (bitmap.width > 0 && width <= WIDTH && height <= HEIGHT) {
		if (pen_.x + width > WIDTH) pen_ = {0, pen_.y + std::exchange(rowHeight_, 0)};
		if (pen_.y + height > HEIGHT) {
			std::fill(coverage_.begin(), coverage_.end(), 0);
			glyphs_.clear();
			pen_ = {};
			rowHeight_ = 0;
			changedFrom_ = 0;
			changedTo_ = HEIGHT;
			generation_++;
		}
		for (int y = 0; y < int(bitmap.rows); y++) {
			const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
			const int row = pen_.y + height - 1 - MARGIN - y;
			std::copy(from, from + bitmap.width, &coverage_[row * WIDTH + pen_.x + MARGIN]);
		}
		glyph.box = {float(face->glyph->bitmap_left - MARGIN), float(face->glyph->bitmap_top + MARGIN - height),
					 float(width), float(height)};
		glyph.uv = {float(pen_.x) / WIDTH, float(pen_.y) / HEIGHT, float(width) / WIDTH, float(height) / HEIGHT};
		pen_.x += width;
		rowHeight_ = std::max(rowHeight_, height);
		changedFrom_ = std::min(changedFrom_, pen_.y);
		changedTo_ = std::max(changedTo_, pen_.y + height);
	}
	return glyphs_[key] = glyph;
}

Int2 GlyphAtlas::TakeChangedRows() {
	const Int2 rows{changedFrom_, std::max(changedTo_ - changedFrom_, 0)};
	changedFrom_ = HEIGHT;
	changedTo_ = 0;
	return rows;
}

float GlyphAtlas::Ascent(int pixelSize) const {
	const FT_Face face = face_->face;
	return face ? float(face->ascender) / face->units_per_EM * pixelSize : 0;
}

float GlyphAtlas::LineHeight(int pixelSize) const {
	const FT_Face face = face_->face;
	return face ? float(face->height) / face->units_per_EM * pixelSize : 0;
}
