#include "engine/canvas/Font.h"

#include "engine/base/PerApp.h"
#include "engine/platform/Screen.h"
#include "engine/resources/Resources.h"

#include <algorithm>
#include <bit>

static const AssetKind fontKind(typeid(Font), "woff2", [](const std::string& file, std::string_view) -> Ref<Object> {
	return New<Font>(file);
});

const Ref<Font>& Font::Default() {
	struct DefaultFont {
		Ref<Font> font = Load<Font>("Fonts/Exo2-Light");
	};
	return PerApp<DefaultFont>().font;
}

const Ref<Texture>& Font::AtlasTexture() {
	if (texture_ == nullptr) texture_ = New<Texture>(GlyphAtlas::WIDTH, GlyphAtlas::HEIGHT, Texture::Format::Alpha8);
	const auto [first, count] = atlas_.TakeChangedRows();
	if (count > 0) {
		const std::span changed = atlas_.Coverage().subspan(first * GlyphAtlas::WIDTH, count * GlyphAtlas::WIDTH);
		std::copy(changed.begin(), changed.end(), texture_->Bytes().begin() + first * GlyphAtlas::WIDTH);
		texture_->ApplyRows(first, count);
	}
	return texture_;
}

float Font::RasterScale() { return std::min(Screen::RenderScale(), 2.0f); }

void Font::Request(std::string_view characters, int pixelSize) {
	const int rasterSize = ToInt(float(pixelSize) * RasterScale() + 0.5f);
	while (!characters.empty()) atlas_.Find(NextCodePoint(characters), rasterSize);
}

char32_t NextCodePoint(std::string_view& text) {
	const auto byteAt = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
	const int length = std::countl_one(uint8_t(byteAt(0)));
	char32_t codePoint = byteAt(0);
	size_t used = 1;
	if (length >= 2 && length <= 4) {
		codePoint &= 0x7f >> length;
		while (int(used) < length && (byteAt(used) & 0xc0) == 0x80)
			codePoint = codePoint << 6 | (byteAt(used++) & 0x3f);
		if (int(used) < length) {
			codePoint = byteAt(0);
			used = 1;
		}
	}
	text.remove_prefix(used);
	return codePoint;
}
