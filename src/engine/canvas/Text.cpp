/*
 * Lays out a string as one quad per character, using glyphs from a font atlas. CurrentStyle picks
 * the font and the raster size, BreakLines splits the string into measured lines, and Fill aligns
 * these and adds the quads. Fill also records the font, atlas generation and raster scale it used,
 * from which MainTexture and IsOutdated answer later. The setters mark the vertices dirty, and a
 * change of the string notifies the listeners as well.
 */
#include "engine/canvas/Text.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>

DESCRIBE(Text, (text, font, fontSize, fontSizeCode, alignment, horizontalOverflow), ())

namespace {
struct TextStatics {
	Ref<Font> font;
	std::array<int, 4> sizes{20, 32, 40, 60};
	std::array<float, 6> finalScaling{1, 1, 1, 1, 1, 1};
};
} // namespace

Ref<Font>& Text::overrideDefaultFont() { return PerApp<TextStatics>().font; }
std::array<int, 4>& Text::overrideSizes() { return PerApp<TextStatics>().sizes; }
std::array<float, 6>& Text::overrideFinalScaling() { return PerApp<TextStatics>().finalScaling; }

void Text::SetText(std::string_view newText) {
	if (text == newText) return;
	text = newText;
	NotifyListeners();
	DirtyVertices();
}

void Text::SetFont(const Ref<Font>& newFont) {
	font = newFont;
	DirtyVertices();
}

void Text::SetFontSize(int size) {
	if (fontSize != size) DirtyVertices();
	fontSize = size;
}

void Text::SetFontSizeCode(FontSizeCode code) {
	if (fontSizeCode != code) DirtyVertices();
	fontSizeCode = code;
}

void Text::SetAlignment(Alignment newAlignment) {
	if (alignment != newAlignment) DirtyVertices();
	alignment = newAlignment;
}

// The buffer is separate from `text`: edits show only after ForceDirtyNow copies them, and SetText
// doesn't update it.
std::string& Text::TextEditBuf() {
	if (edited_.capacity() < 50) edited_.reserve(50);
	return edited_;
}

// Unlike SetText, this notifies and rebuilds even if the string is the same.
void Text::ForceDirtyNow() {
	text = edited_;
	NotifyListeners();
	DirtyVertices();
}

// The size is tested again before each call, since a listener may remove others besides itself.
void Text::NotifyListeners() {
	// Backwards by index, so that a listener may remove itself.
	for (size_t i = listenMyChanges.size(); i-- > 0;)
		if (i < listenMyChanges.size()) listenMyChanges[i]->OnTextChanged(*this);
}

Text::Style Text::CurrentStyle() const {
	const bool classed = fontSizeCode != FontSizeCode::Ignore;
	const Ref<Font>& shared = overrideDefaultFont();
	// A size code prefers the shared font. Without a code or a shared font, the text's own font
	// comes next, then the default.
	const Ref<Font>& chosen = classed && shared != nullptr ? shared : font != nullptr ? font : Font::Default();
	// The sizes are indexed by the code minus one, but the final scaling by the code itself, so
	// that one applies to Ignore too.
	const int size = classed ? overrideSizes()[int(fontSizeCode) - 1] : fontSize;

	// Glyphs are rasterized at the size at which they appear in the window or the render texture.
	Canvas* canvas = FindCanvas();
	const Camera* camera = canvas ? canvas->RootCamera() : nullptr;
	const float windowScale = camera && Alive(camera->target) ? 1 : Font::RasterScale();
	const float pixelsPerUnit = (camera ? camera->PixelHeight() / Canvas::HEIGHT : 1) * windowScale;
	const float wanted = size * overrideFinalScaling()[int(fontSizeCode)];
	// Rounded to whole pixels, and at least 1 because it is a divisor below. For 20 units at 1.28
	// pixels each, 25.6 becomes 26, and the scale 20 / 26 turns glyph measures back into exact
	// units.
	const int pixelSize = std::max(ToInt(wanted * pixelsPerUnit + 0.5f), 1);
	return {chosen.Get(), pixelSize, wanted / pixelSize};
}

// The lines are views into `text`, valid until it changes. With advances of 10 and a limit of 40,
// "ab cd" reaches 50 at the "d" and goes back to the space: "ab " is stored with width 20, and
// "cd" is measured anew. A word without a space before it on its line is never split, and a space
// never causes the wrap itself.
void Text::BreakLines(const Style& style, float limit) const {
	lines_.clear();
	GlyphAtlas& atlas = style.font->Atlas();
	std::string_view rest = text, current = text;
	size_t wrapAt = 0; // just after the line's last space, where it may wrap
	float width = 0, wrapWidth = 0;
	const auto endLine = [&](size_t length, float lineWidth) {
		lines_.push_back({current.substr(0, length), lineWidth});
		current = rest = current.substr(length);
		wrapAt = 0;
		width = 0;
	};
	while (!rest.empty()) {
		const char32_t codePoint = NextCodePoint(rest);
		const size_t used = current.size() - rest.size();
		if (codePoint == '\n') {
			endLine(used, width);
			// A final line break opens one more, empty line, which matches the count in
			// PreferredHeight.
			if (rest.empty()) lines_.push_back({});
			continue;
		}
		if (codePoint == ' ') {
			wrapAt = used;
			wrapWidth = width;
		}
		width += atlas.Find(codePoint, style.pixelSize).advance * style.scale;
		if (width > limit && wrapAt && codePoint != ' ') endLine(wrapAt, wrapWidth);
	}
	if (!current.empty()) lines_.push_back({current, width});
}

float Text::PreferredWidth() const {
	const Style style = CurrentStyle();
	if (!style.font) return 0;
	BreakLines(style, INFINITY);
	float width = 0;
	for (const Line& line : lines_) width = std::max(width, line.width);
	return width;
}

// Counts line breaks only, so wrapping isn't included. An empty text still has the height of one
// line.
float Text::PreferredHeight() const {
	const Style style = CurrentStyle();
	if (!style.font) return 0;
	return (1 + std::count(text.begin(), text.end(), '\n')) * style.font->Atlas().LineHeight(style.pixelSize) *
		   style.scale;
}

Ref<Texture> Text::MainTexture() const { return builtFont_ == nullptr ? nullptr : builtFont_->AtlasTexture(); }

// The quads hold atlas coordinates and sizes from the last Fill, so a new atlas generation or
// raster scale calls for new ones.
bool Text::IsOutdated() const {
	if (builtFont_ == nullptr) return false;
	return builtFont_->Atlas().Generation() != builtGeneration_ || Font::RasterScale() != builtRasterScale_;
}

void Text::Fill(VertexBuilder& builder) {
	const Style style = CurrentStyle();
	// Reset first, so that an empty text has no texture and never counts as outdated.
	builtFont_ = nullptr;
	if (!style.font || text.empty()) return;
	GlyphAtlas& atlas = style.font->Atlas();
	builtFont_ = style.font;
	// Recorded before any glyph is looked up: if the generation changes during the layout, the
	// next Build notices.
	builtGeneration_ = atlas.Generation();
	builtRasterScale_ = Font::RasterScale();

	const Rect rect = Rectangle().LocalRect();
	BreakLines(style, horizontalOverflow == HorizontalOverflow::Wrap ? rect.w : INFINITY);
	const float lineHeight = atlas.LineHeight(style.pixelSize) * style.scale;

	const auto [right, down] = AlignmentFractions(alignment);
	// Snaps to the raster grid, where one pixel is `scale` units: at scale 0.5, 10.3 becomes
	// floor(20.6 + 0.5) * 0.5 = 10.5.
	const auto wholePixel = [&](float v) { return std::floor(v / style.scale + 0.5f) * style.scale; };
	// Two lines of 20 in a height of 100 leave 60, so a `down` of 0.5 starts them 30 below the top
	// edge.
	float top = rect.y + rect.h - (rect.h - lines_.size() * lineHeight) * down;
	for (const Line& line : lines_) {
		const float base = wholePixel(top - atlas.Ascent(style.pixelSize) * style.scale);
		float pen = wholePixel(rect.x + (rect.w - line.width) * right);
		for (std::string_view rest = line.text; !rest.empty();) {
			const char32_t codePoint = NextCodePoint(rest);
			// Spaces and line breaks get a zero-height quad, by which mesh effects find the end of a word.
			const Glyph glyph = codePoint == '\n' ? Glyph() : atlas.Find(codePoint, style.pixelSize);
			const Rect box = glyph.box;
			builder.AddQuad(
				{pen + box.x * style.scale, base + box.y * style.scale, box.w * style.scale, box.h * style.scale},
				glyph.uv, ToColor32(color));
			pen += glyph.advance * style.scale;
		}
		top -= lineHeight;
	}
}
