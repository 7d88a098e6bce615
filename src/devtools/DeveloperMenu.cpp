#include "devtools/DeveloperMenu.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/helpers/SceneObjects.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "game/startup/Loaders.h"
#include "mesh/GlobalScreenFader.h"
#include "persistence/GameRuntimeSetup.h"

#include <cmath>

DESCRIBE(MainMenuPanel, (rootButtons, templateTypeColor, fadeCover, buttonEdgeSize, customUIMaterial, typeColors),
		 (OnLoadGame))
DESCRIBE(GameTypeTag, (types), ())

namespace {
constexpr Color BLACK{0, 0, 0, 1};

struct MenuState {
	Ref<MainMenuPanel> instance;
	std::string nextLevelNameToStart;
};

float FadeStep() { return Tick::fDeltaUnpausedTick() * GameRuntimeSetup::globalFadeInOutSpeed; }
} // namespace

const Ref<MainMenuPanel>& MainMenuPanel::instance() { return PerApp<MenuState>().instance; }

void MainMenuPanel::OnStart() {
	PerApp<MenuState>().instance = this;
	GameRuntimeSetup::SetClearColor(BLACK);
	MarkButtons();
	DoFadeIn();
}

void MainMenuPanel::OnUpdate() {
	if (!Alive(rootButtons) || !images.empty()) return;
	for (Image* image : rootButtons->Owner().AllBelow<Image>()) images.emplace_back(image);
}

void MainMenuPanel::OnLoadGame(std::string gameName) {
	PerApp<MenuState>().nextLevelNameToStart = std::move(gameName);
	instance()->DoFadeOut();
}

void MainMenuPanel::loadGameNow(std::string_view gameName) { GameLoader::Thin_LoadNewGame(gameName); }

void MainMenuPanel::DoFadeIn() {
	GlobalScreenFader::SetColor(BLACK);
	SetFade(1);
	fade_.Stop();
	fade_ = StartRoutine(*this, FadeIn());
}

void MainMenuPanel::DoFadeOut() {
	fade_.Stop();
	fade_ = StartRoutine(*this, FadeOutAndStart());
}

void MainMenuPanel::SetFade(float fade) {
	currentFade = fade;
	GlobalScreenFader::SetFade(fade);
	if (!Alive(fadeCover)) return;
	fadeCover->color.a = fade;
	fadeCover->DirtyVertices();
}

Routine MainMenuPanel::FadeIn() {
	co_await NextFrame();
	while (currentFade > 0) {
		SetFade(currentFade - FadeStep());
		co_await NextFrame();
	}
	SetFade(0);
}

Routine MainMenuPanel::FadeOutAndStart() {
	while (currentFade < 1) {
		SetFade(currentFade + FadeStep());
		co_await NextFrame();
	}
	SetFade(1);
	if (Alive(rootButtons)) DestroyChildren(*rootButtons->Owner().Parent());
	co_await NextFrame();
	loadGameNow(std::exchange(PerApp<MenuState>().nextLevelNameToStart, {}));
}

void MainMenuPanel::MarkButtons() {
	if (!Alive(rootButtons)) return;
	for (const GameTypeTag* tag : rootButtons->Owner().AllBelow<GameTypeTag>()) {
		gameTypeCodes[tag->Owner().name] = tag->types;
		for (int bit = 0; bit < GAME_TYPES; bit++)
			if (tag->types & 1 << bit) createMaskAt(bit, tag->Owner()).color = ToColor(typeColors[bit]);
	}
}

Image& MainMenuPanel::createMaskAt(int enumIndex, SceneObject& parent) const {
	constexpr float GAP = 8;
	const Vec2 cell = rootButtons->cellSize;
	const float slotWidth = std::floor((cell.x - float(2 * buttonEdgeSize)) / GAME_TYPES);
	const Ref<Image> image = Instantiate(*templateTypeColor, &parent)->Find<Image>();
	RectTransform& rect = image->Rectangle();
	rect.SetPivot({0.5f, 1});
	rect.SetAnchoredPosition({float(buttonEdgeSize) + float(enumIndex) * slotWidth, 0});
	ExtensionsRectTransforms::SetSize(rect, slotWidth - GAP, cell.y * 0.5f, AnchorType::Center);
	return *image;
}

RectTransform& MainMenuPanel::createHorizontalGroup(SceneObject& parent) {
	RectTransform& row = *RectTransform::New("Row", &parent);
	row.SetAnchoredPosition({});
	row.Add<HorizontalLayoutGroup>().padding = {10, 10, 10, 10};
	return row;
}
