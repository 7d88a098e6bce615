// Lays baked word images side by side on a canvas, in front of a glow.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RawImage.h"

// A glow made of four mirrored images that meet at its object's center.
class UIFontGlowBaker : public EngBehavior {
	COMPONENT(UIFontGlowBaker, EngBehavior)

public:
	void Realign(int width, int height); // shows the glow around an area of this size
	void createTextures();               // in a random color

	Int2 extraExpand{30, 80};   // beyond the area, on each side
	Ref<Material> glowMaterial; // of the four images
	Ref<RectTransform> topLeft, topRight, botLeft, botRight;

private:
	Ref<RectTransform> CreateQuarter(std::string name, Vec2 innerCorner);
};

// A sentence of word images, centered on the left edge of `wordsRoot`.
class UIFontGlowBakerCreator : public EngBehavior {
	COMPONENT(UIFontGlowBakerCreator, EngBehavior)

public:
	// Missing textures are skipped.
	void CreateSentence(std::span<const Ref<Texture>> textures);
	void AddWord(const Ref<Texture>& texture);

	Ref<UIFontGlowBaker> fontGlow;
	Ref<RectTransform> wordsRoot;
	Ref<Material> guiMaterial;
	int wordSpacing = 10;

private:
	void Rebuild();

	std::vector<Ref<Texture>> sentence;
};
