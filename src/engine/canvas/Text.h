#pragma once

#include "engine/canvas/Font.h"
#include "engine/canvas/FontSizeCode.h"
#include "engine/canvas/Graphic.h"

#include <array>

class Text;

struct TextListener {
	virtual void OnTextChanged(Text& label) = 0;

protected:
	~TextListener() = default;
};

// A text label, with alignment and word wrapping.
class Text : public Graphic {
	COMPONENT(Text, Graphic)
public:
	enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BotLeft, Bot, BotRight };
	enum class HorizontalOverflow { Wrap, Overflow };

	// The share of the spare room that lies left of (x) and above (y) what is aligned: 0, 0.5 or 1.
	static constexpr Vec2 AlignmentFractions(Alignment alignment) {
		const int column = int(alignment) % 3, row = int(alignment) / 3;
		return {column * 0.5f, row * 0.5f};
	}

	// Shared by all labels: the font and sizes that labels with a size class use instead of their own, and a scale
	// factor per size class.
	static Ref<Font>& overrideDefaultFont();
	static std::array<int, 4>& overrideSizes();          // Small to Large
	static std::array<float, 6>& overrideFinalScaling(); // by size class

	std::vector<TextListener*> listenMyChanges; // notified of each change before the mesh is rebuilt

	const std::string& GetText() const { return text; }
	void SetText(std::string_view newText); // does nothing if the text is unchanged
	void SetFont(const Ref<Font>& newFont);
	void SetFontSize(int size);
	void SetFontSizeCode(FontSizeCode code);
	void SetAlignment(Alignment newAlignment);
	int FontSize() const { return fontSize; }
	Alignment GetAlignment() const { return alignment; }

	// For labels that change often: fill the buffer, then apply it. Neither allocates once the buffer has grown.
	std::string& TextEditBuf();
	void ForceDirtyNow();

	// The size of the text without wrapping, in canvas units.
	float PreferredWidth() const;
	float PreferredHeight() const;

	Ref<Texture> MainTexture() const override;

protected:
	void Fill(VertexBuilder& builder) override;
	bool IsOutdated() const override;

private:
	struct Style {
		Font* font;
		int pixelSize;
		float scale; // canvas units per pixel
	};
	struct Line {
		std::string_view text; // including the space or line break that ended it
		float width;
	};
	Style CurrentStyle() const;
	void BreakLines(const Style& style, float limit) const;
	void NotifyListeners();

	std::string text;
	Ref<Font> font; // null: the default font
	int fontSize = 32;
	FontSizeCode fontSizeCode = FontSizeCode::Ignore;
	Alignment alignment = Alignment::Center;
	HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
	std::string edited_;
	mutable std::vector<Line> lines_; // of the last layout
	Ref<Font> builtFont_;
	int builtGeneration_ = 0; // the atlas generation that the mesh's UVs belong to
	float builtRasterScale_ = 1;
};
