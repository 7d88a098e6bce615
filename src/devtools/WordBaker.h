// Bakes words and digits into textures that carry their own glow.
#pragma once

#include "devtools/GlowSentence.h"
#include "engine/render/MeshRenderer.h"
#include "extras/compositing/Compositor.h"

#include <optional>

class CompositorTextGrabber;

// Renders a fixed set of texts, crops each, and lays it over its own blurred glow. The scene needs a
// CompositorRenderer.
class CreateBakedLogos : public EngBehavior {
	COMPONENT(CreateBakedLogos, EngBehavior)

public:
	enum class BakedTexts {
		NUM_0,
		NUM_1,
		NUM_2,
		NUM_3,
		NUM_4,
		NUM_5,
		NUM_6,
		NUM_7,
		NUM_8,
		NUM_9,
		Start,
		Tutorial,
		Insert,
		Coins,
		GameOver,
		Last
	};

	void Generate();
	Ref<Texture> GetWordTexture(BakedTexts text) const; // null until it is generated
	void CleanAll();

	int grabScreenWidth = 700;                         // no text may be wider, in pixels
	int extraPixelsWidth = 30, extraPixelsHeight = 10; // room for the glow

private:
	void OnDestroyed() override { CleanAll(); }
	void generateSet(std::span<const std::string_view> lines, int columns);
	void processCompositions();
	void DestroyGrabber();

	std::vector<Ref<Texture>> croppedTextures; // indexed by BakedTexts
	Ref<CompositorTextGrabber> instGUIGrabber;
	std::optional<Compositing::Composition> activeComp;
};

// Behind one button: bakes all words, shows them, and puts three of them together as a sentence.
class debugUseCrops : public EngBehavior {
	COMPONENT(debugUseCrops, EngBehavior)

public:
	void OnButton();

	Ref<CreateBakedLogos> createTitles;
	std::vector<Ref<RawImage>> rawImages;
	Ref<UIFontGlowBakerCreator> glowSentence;
	Ref<MeshRenderer> showInMaterial; // not read
};
