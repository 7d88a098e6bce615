#include "ui/pages/AnimCredits.h"

#include "audio/AudioManager.h"
#include "core/helpers/SceneObjects.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "core/runtime/ZELThreading.h"
#include "engine/objects/Describe.h"
#include "persistence/FontSizes.h"
#include "ui/graphics/UITextMeshExtruder.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(AnimCredits, (rootText, lineTemplates, lineSpacing, titleSpacing, speed, sizeMap), (OnCloseCredits))

namespace {
struct Role {
	std::string_view code, title, name;
};
constexpr Role ROLES[] = {
	{"CREDITS_DEVELOPED_BY", "Developed by", "The Pellucor team"},
	{"CREDITS_PUBLISHER", "Publisher", "The Pellucor project"},
	{"CREDITS_PRODUCER", "Producer", "The production team"},
	{"CREDITS_DIRECTOR", "Director", "The production team"},
	{"CREDITS_CHIEF_TECH_OFFICER", "Chief technical officer", "The engine team"},
	{"CREDITS_CREATIVE_DIRECTOR", "Creative director", "The design team"},
	{"CREDITS_ART_DIRECTOR", "Art director", "The art team"},
	{"CREDITS_PROJECT_MANAGER", "Project manager", "The production team"},
	{"CREDITS_GAME_DESIGN", "Game design", "The design team"},
	{"CREDITS_LEVEL_DESIGN", "Level design", "Five seeds and a tunnel generator"},
	{"CREDITS_CINEMATICS_DIRECTOR", "Cinematics director", "The art team"},
	{"CREDITS_WRITER", "Writer", "The design team"},
	{"CREDITS_LEAD_PROGRAMMER", "Lead programmer", "The engine team"},
	{"CREDITS_PROGRAMMING", "Programming", "The gameplay team"},
	{"CREDITS_GRAPHIC_DESIGNER", "Graphic designer", "The interface team"},
	{"CREDITS_CONCEPT_ARTIST", "Concept artist", "The art team"},
	{"CREDITS_TECHNICAL_ARTIST", "Technical artist", "The rendering team"},
	{"CREDITS_ART", "Art", "Twelve color sets and thin lines of light"},
	{"CREDITS_CHARACTER_DESIGNER", "Character designer", "The art team"},
	{"CREDITS_3D_MODELING", "3D modeling", "The shape mesher"},
	{"CREDITS_ANIMATION", "Animation", "The gameplay team"},
	{"CREDITS_VFX", "Visual effects", "The rendering team"},
	{"CREDITS_SOUND_DESIGNER", "Sound designer", "The audio team"},
	{"CREDITS_MUSICIAN", "Musician", "The Pellucor synthesizer"},
	{"CREDITS_SFX", "Sound effects", "The Pellucor synthesizer"},
	{"CREDITS_FONT", "Font", "Exo 2"},
};
// clang-format off
constexpr std::string_view THANKS[] = {
	"SDL", "OpenGL ES", "EGL", "Mesa", "FreeType", "Brotli", "OpenAL Soft", "libsndfile", "Ogg Vorbis", "libpng", "zlib",
	"libbson", "LibLZF", "The Exo 2 Project", "GoogleTest", "Google Benchmark", "Clipper", "GLM", "GCC", "clang-format",
	"CMake", "Ninja", "ccache", "mold", "Git", "Linux", "Everyone who tested", "And you"};
// clang-format on

std::vector<AnimCredits::CreditLine> CreditLines() {
	using enum AnimCredits::CreditSize;
	std::vector<AnimCredits::CreditLine> lines;
	for (const Role& role : ROLES) {
		lines.push_back({role.code, role.title, Title});
		lines.push_back({"", role.name, Name});
	}
	lines.push_back({"CREDITS_SPECIAL_THANKS_TO", "Thanks to", Title});
	for (const std::string_view name : THANKS) lines.push_back({"", name, Name});
	lines.insert(lines.end(), 2, {"", "", Title});
	lines.push_back({"", "See you in the tunnel", Title});
	return lines;
}
} // namespace

void AnimCredits::Init() {
	DestroyChildren(*rootText);
	float y = 0;
	for (const CreditLine& line : CreditLines()) {
		const float fontSize = float(FontSizes::PixelSize(sizeMap[int(line.sizeSetting)]));
		if (!line.code.empty()) y -= fontSize * titleSpacing;
		if (!line.text.empty()) AddLabel(line, y);
		y -= fontSize * lineSpacing;
	}
	ShowHide(true);
}

void AnimCredits::AddLabel(const CreditLine& line, float y) {
	const Ref<SceneObject> object = Instantiate(*lineTemplates.at(int(line.sizeSetting)), rootText.Get());
	object->name = line.code.empty() ? line.text : line.code;
	object->SetActive(true);
	dynamic_cast<RectTransform&>(*object).SetAnchoredPosition({0, y});
	Text& label = *object->Find<Text>();
	label.SetFontSizeCode(sizeMap[int(line.sizeSetting)]);
	label.SetText(line.text);
	object->Find<UITextMeshExtruder>()->SetCurVisualPower(1);
}

void AnimCredits::ShowHide(bool show) {
	StopScrolling();
	rootText->SetActive(false); // on again from the next frame, once it stands below the screen
	if (!show) return;
	ScrollTo(-ScreenResizer::guiHeight);
	scroller = ZELThreading::InvokeUpdate([this] { ScrollTo(pos + speed * Tick::deltaTimeUnscaled()); });
	reveal_ = ZELThreading::InvokeFrameDelayed(1, [this] { rootText->SetActive(true); });
}

void AnimCredits::ScrollTo(float y) {
	pos = y;
	rootText->SetAnchoredPosition({0, pos});
}

void AnimCredits::StopScrolling() {
	scroller.Stop();
	reveal_.Stop();
}

void AnimCredits::OnCloseCredits() {
	AudioManager::PlayUIClick();
	PanelManager::GoBack_User();
}
