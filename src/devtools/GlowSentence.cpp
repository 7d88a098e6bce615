#include "devtools/GlowSentence.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"
#include "palette/TextureGenerator.h"

DESCRIBE(UIFontGlowBaker, (extraExpand, glowMaterial, topLeft, topRight, botLeft, botRight), (createTextures))
DESCRIBE(UIFontGlowBakerCreator, (fontGlow, wordsRoot, guiMaterial, wordSpacing), ())

static RawImage& AddImage(std::string name, SceneObject& parent, const Ref<Material>& material) {
	RawImage& image = RectTransform::New(std::move(name), &parent)->Add<RawImage>();
	image.Owner().layer = parent.layer;
	image.material = material;
	image.raycastTarget = false;
	return image;
}

// A lookup texture is brightest at UV (1, 1), so each image is mirrored to put that corner at the center.
Ref<RectTransform> UIFontGlowBaker::CreateQuarter(std::string name, Vec2 innerCorner) {
	RawImage& image = AddImage(std::move(name), Owner(), glowMaterial);
	image.uvRect = {1 - innerCorner.x, 1 - innerCorner.y, 2 * innerCorner.x - 1, 2 * innerCorner.y - 1};
	image.Rectangle().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
	image.Rectangle().SetPivot(innerCorner);
	return &image.Rectangle();
}

void UIFontGlowBaker::Realign(int width, int height) {
	Owner().SetActive(true);
	if (!Alive(topLeft)) {
		topLeft = CreateQuarter("TopLeft", {1, 0});
		topRight = CreateQuarter("TopRight", {0, 0});
		botLeft = CreateQuarter("BottomLeft", {1, 1});
		botRight = CreateQuarter("BottomRight", {0, 1});
		createTextures();
	}
	const Int2 size{width / 2 + extraExpand.x, height / 2 + extraExpand.y};
	for (const Ref<RectTransform>& quarter : {topLeft, topRight, botLeft, botRight})
		quarter->SetSizeDelta({float(size.x), float(size.y)});
}

void UIFontGlowBaker::createTextures() {
	const ZelTexture glow =
		TextureGenerator::GetTextureByColor4Type(TextureGenerator::debugGetRandomColor(), GlowCurve::Smooth);
	for (RawImage* image : Owner().AllBelow<RawImage>()) image->SetTexture(glow.texture);
}

void UIFontGlowBakerCreator::CreateSentence(std::span<const Ref<Texture>> textures) {
	sentence.assign(textures.begin(), textures.end());
	Rebuild();
}

void UIFontGlowBakerCreator::AddWord(const Ref<Texture>& texture) {
	sentence.push_back(texture);
	Rebuild();
}

void UIFontGlowBakerCreator::Rebuild() {
	DestroyChildren(*wordsRoot);
	fontGlow->Owner().SetActive(false);
	std::erase_if(sentence, [](const Ref<Texture>& word) { return !Alive(word); });
	if (sentence.empty()) return;

	int fullWidth = 0;
	for (const Ref<Texture>& word : sentence) fullWidth += word->Width() + wordSpacing;
	int x = -fullWidth / 2;
	for (const Ref<Texture>& word : sentence) {
		RawImage& image = AddImage("Word", *wordsRoot, guiMaterial);
		image.SetTexture(word);
		RectTransform& rect = image.Rectangle();
		ExtensionsRectTransforms::SetPivotAndAnchors(rect, {0, 0.5f});
		rect.SetSizeDelta({float(word->Width()), float(word->Height())});
		rect.SetAnchoredPosition({float(x), 0});
		x += word->Width() + wordSpacing;
	}
	fontGlow->Realign(fullWidth, sentence.front()->Height());
}
