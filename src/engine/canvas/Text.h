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

// A label.
class Text : public Graphic {
	COMPONENT(Text, Graphic)
public:
	enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BotLeft, Bot, BotRight };
	enum class HorizontalOverflow { Wrap, Overflow };
	enum class VerticalOverflow { Truncate, Overflow };

	// Shared by all labels: what those with a size class take instead of their own font and size, and by how much the
	// letters of each class grow.
	static Ref<Font>& overrideDefaultFont();
	static std::array<int, 4>& overrideSizes();          // of Small to Large
	static std::array<float, 6>& overrideFinalScaling(); // by size class

	std::vector<TextListener*> listenMyChanges; // hear of each change before the label is built anew

	const std::string& GetText() const { return text; }
	void SetText(std::string_view newText); // the same text again changes nothing
	void SetFont(const Ref<Font>& newFont);
	void SetFontSize(int size);
	void SetFontSizeCode(FontSizeCode code);
	void SetAlignment(Alignment newAlignment);
	int FontSize() const { return fontSize; }
	FontSizeCode SizeCode() const { return fontSizeCode; }
	Alignment GetAlignment() const { return alignment; }

	// For labels that are rewritten often: fill the buffer, then show it. Neither allocates once the buffer has grown.
	std::string& TextEditBuf();
	void ForceDirtyNow();

	// What the text takes when no line is wrapped, in canvas units.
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
		float scale; // canvas units for each pixel
	};
	struct Line {
		std::string_view text; // with the blank or break that ended it
		float width;
	};
	Style CurrentStyle() const;
	void Break(const Style& style, float limit) const;
	void TellListeners();

	std::string text;
	Ref<Font> font; // none: the default one
	int fontSize = 32;
	FontSizeCode fontSizeCode = FontSizeCode::Ignore;
	Alignment alignment = Alignment::Center;
	HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
	VerticalOverflow verticalOverflow = VerticalOverflow::Overflow;
	std::string edited_;
	mutable std::vector<Line> lines_; // of the last layout
	Ref<Font> builtFont_;
	int builtGeneration_ = 0; // of its atlas
	float builtGlyphScale_ = 1;
};
