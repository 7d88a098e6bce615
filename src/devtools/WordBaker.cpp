#include "devtools/WordBaker.h"

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "extras/compositing/CompositorTextGrabber.h"
#include "persistence/FontSizes.h"

DESCRIBE(CreateBakedLogos, (grabScreenWidth, extraPixelsWidth, extraPixelsHeight), (Generate))
DESCRIBE(debugUseCrops, (createTitles, rawImages, glowSentence, showInMaterial), (OnButton))

namespace {
using namespace Compositing;
using BakedTexts = CreateBakedLogos::BakedTexts;

// Together in the order of BakedTexts.
constexpr std::string_view DIGITS[] = {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"};
constexpr std::string_view WORDS[] = {"MENU_LABEL_START", "MENU_MODE_TUTORIAL", "Insert", "Coins",
									  "GAME_OBJECTIVE_GAMEOVER"};

constexpr const char *SOURCE_PASS = "source0", *OUTPUT_PASS = "mixscreen";

// The word over a dilated and blurred copy of itself. With no texture linked to "gradient", the glow is gray.
Composition createComposite_Titles() {
	Effect dilate{EffectType::Dilate}, colorize{EffectType::MixGradient};
	dilate.SetValueDilate(5);
	colorize.SetValueGradientScale(0.81f);
	colorize.SetValueMixer(1);

	Composition titles = Compositor::CreateEffect("fonts");
	titles.AddEffect(SOURCE_PASS);
	titles.AddEffect("gradient");
	titles.AddEffect("dilate", dilate).inputs = {SOURCE_PASS};
	titles.AddEffect("blur", CompositeHelpers::Blur2D(25, 9)).inputs = {"dilate"};
	titles.AddEffect("mixgradient", colorize).inputs = {"blur", "gradient"};
	titles.AddEffect(OUTPUT_PASS, EffectType::MixScreen).inputs = {SOURCE_PASS, "mixgradient"};
	return titles;
}
} // namespace

void CreateBakedLogos::Generate() {
	Log::Error("NOT IMPLEMENTED in RELEASE");
	croppedTextures.clear();
	generateSet(DIGITS, 2);
	generateSet(WORDS, 1);
	processCompositions();
}

void CreateBakedLogos::generateSet(std::span<const std::string_view> lines, int columns) {
	const int height = ToInt(FontSizes::RenderingLocalHeight(FontSizeCode::Large));
	instGUIGrabber = &CompositorTextGrabber::instanceCreate();
	instGUIGrabber->Setup(grabScreenWidth);
	instGUIGrabber->SetGridSize(columns, height);
	for (const std::string_view line : lines) instGUIGrabber->AddText(line, height);

	const std::vector<Ref<Texture>> crops = instGUIGrabber->RenderAndGrab({extraPixelsWidth, extraPixelsHeight}, 0);
	Log::Warning("Crops GOT: " + std::to_string(crops.size()));
	if (crops.size() != lines.size()) Log::Error("MISMATCH size");
	croppedTextures.insert(croppedTextures.end(), crops.begin(), crops.end());
	DestroyGrabber();
}

void CreateBakedLogos::processCompositions() {
	if (!activeComp) activeComp = createComposite_Titles();
	for (Ref<Texture>& texture : croppedTextures) {
		activeComp->Link(SOURCE_PASS, texture);
		texture = Compositor::Render(*activeComp, OUTPUT_PASS);
	}
}

Ref<Texture> CreateBakedLogos::GetWordTexture(BakedTexts text) const {
	return size_t(text) < croppedTextures.size() ? croppedTextures[size_t(text)] : nullptr;
}

void CreateBakedLogos::CleanAll() {
	activeComp.reset();
	croppedTextures.clear();
	DestroyGrabber();
}

void CreateBakedLogos::DestroyGrabber() {
	if (Alive(instGUIGrabber)) instGUIGrabber->DestroyImmediate();
	instGUIGrabber = nullptr;
}

void debugUseCrops::OnButton() {
	createTitles->Generate();
	for (size_t i = 0; i < rawImages.size(); i++) {
		const Ref<Texture> word = createTitles->GetWordTexture(BakedTexts(i));
		if (!Alive(word)) continue;
		rawImages[i]->SetTexture(word);
		rawImages[i]->Rectangle().SetSizeDelta({float(word->Width()), float(word->Height())});
	}
	std::vector<Ref<Texture>> words;
	for (const BakedTexts text : {BakedTexts::Insert, BakedTexts::NUM_3, BakedTexts::Coins})
		words.push_back(createTitles->GetWordTexture(text));
	glowSentence->CreateSentence(words);
}
