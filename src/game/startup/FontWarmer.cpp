/*
 * Requests the characters of the saved language from the default font at two sizes, then puts a
 * test text on one label per size code and stores the resulting height in FontSizes.
 */
#include "game/startup/FontWarmer.h"

#include "core/helpers/ZELEng.h"
#include "engine/objects/Describe.h"
#include "game/startup/Characters.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/FontSizes.h"

DESCRIBE(FontWarmer, (labels), ())

static std::string_view Language() { return ConfigPersistent::Saved().Language(); }

void FontWarmer::Spawn() { ZELEng::Inst("Prefabs/Canvas_FontWarmup"); }

void FontWarmer::WarmupFont(Font& font) {
	for (FontSizeCode code : {FontSizeCode::Big, FontSizeCode::Medium}) WarmupFont(font, FontSizes::PixelSize(code));
}

void FontWarmer::WarmupFont(Font& font, int size) { font.Request(Characters::GetUsefulCharacters(Language()), size); }

void FontWarmer::OnStart() {
	// Scheduled before the early return, so that the object goes even when there is no font to
	// warm.
	removal_ = AfterFrames(2, [this] { Destroy(Owner()); });
	if (!Alive(Text::overrideDefaultFont())) return;
	WarmupFont(*Text::overrideDefaultFont());
	for (size_t i = 0; i < labels.size(); i++) {
		// labels[0] measures code 1. Code and text must both be set before the height is read.
		const auto code = FontSizeCode(i + 1);
		labels[i]->SetFontSizeCode(code);
		labels[i]->SetText(Characters::GetFontHeightTest(Language()));
		FontSizes::SetRenderingLocalHeight(code, labels[i]->PreferredHeight());
	}
}
