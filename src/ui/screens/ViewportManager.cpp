#include "ui/screens/ViewportManager.h"

#include "core/helpers/ZELEng.h"
#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/GameLayers.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/render/Camera.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "persistence/RecordFields.h"
#include "ui/screens/HUDRoot_Setup.h"
#include "ui/screens/PanelManager.h"

using ViewportManager::PlayerViewport;

namespace {
// The saved players and orientations for one viewport count.
struct ViewportSettings {
	int32_t layoutMode = 0;
	std::vector<std::string> usernames;
	std::vector<int32_t> orientations;
};
using SavedLayouts = std::vector<std::optional<ViewportSettings>>; // indexed by viewport count - 1

constexpr const char* SETTINGS_FILE = "viewports";

struct Viewports {
	std::vector<PlayerViewport> all;
	SavedLayouts saved;
	bool isDirty = false, isLoading = false, isListening = false;
	Ref<HUDRoot_Setup> rootHUDSetup;
	Listeners<> changes;
};
Viewports& State() { return PerApp<Viewports>(); }
} // namespace

template<> struct StoredFields<ViewportSettings> {
	static constexpr auto table = std::tuple(StoredField("layoutMode", &ViewportSettings::layoutMode),
											 StoredField("usernames", &ViewportSettings::usernames),
											 StoredField("orientations", &ViewportSettings::orientations));
};

// The game stays paused while there is no viewport.
static void RaiseChanged() {
	if (State().all.empty())
		Tick::SetPauseMode(Tick::GameInvalid);
	else
		Tick::RemPauseMode(Tick::GameInvalid);
	State().changes.Raise();
}

// --- One viewport

float PlayerViewport::GetRotationAngle() const {
	switch (orientation) {
	case 1: return 90;
	case -1: return -90;
	case 2:
	case -2: return 180;
	default: return 0;
	}
}

// Sideways viewports mirror the movement instead of rotating it.
Vec2 PlayerViewport::TransformInput(Vec2 delta) const {
	switch (orientation) {
	case 1: return {delta.y, delta.x};
	case -1: return {-delta.y, -delta.x};
	case 2:
	case -2: return -delta;
	default: return delta;
	}
}

Vec2 PlayerViewport::GetViewportDimensionsInScreenSpace() const {
	const Vec2 size = viewPanel->Size();
	return orientation == 1 || orientation == -1 ? Vec2{size.y, size.x} : size;
}

SceneObject* PlayerViewport::cameraTform() const {
	if (!Alive(viewCamera)) return nullptr;
	SceneObject* object = &viewCamera->Owner();
	for (int level = 0; level < 2 && object->Parent(); level++) object = object->Parent();
	return object;
}

void PlayerViewport::AttachHUDAndAlign(const Ref<RectTransform>& hud) {
	rootHUD = hud;
	hud->SetParent(viewPanel.Get(), false);
	hud->SetLocalRotation(Euler({0, 0, GetRotationAngle()}));
	hud->SetPivot({0.5f, 0.5f});
	hud->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
	hud->SetSizeDelta(GetViewportDimensionsInScreenSpace());
	hud->SetAnchoredPosition({});
	GameLayers::SetLayersRecursive(*hud, GameLayers::getLayer_UI_SingleClick(viewID));
}

void PlayerViewport::AttachGame(const Ref<AttachedGame>& game) {
	attachedGame = game;
	RaiseChanged();
}

void PlayerViewport::freeControllers() {
	for (const Ref<RectTransform>& controller : std::exchange(controllersCreated, {}))
		if (Alive(controller)) Destroy(*controller);
}

// --- Screen layout

// A viewport's rectangle in normalized screen coordinates, from the lower left corner.
static Rect ScreenRectOf(int view, int count) {
	if (count == 1) return {0, 0, 1, 1};
	const int column = view % 2, row = view / 2;
	const float x = float(column) / 2, y = float(row) / 2;
	return count == 2 ? Rect{x, 0, 0.5f, 1} : Rect{x, y, 0.5f, 0.5f};
}

static void PlaceAll() {
	const Vec2 screen{ScreenResizer::guiWidth(), ScreenResizer::guiHeight};
	for (PlayerViewport& view : State().all) {
		const Rect part = ScreenRectOf(view.viewID, int(State().all.size()));
		view.viewPanel->SetPivot({0.5f, 0.5f});
		view.viewPanel->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
		view.viewPanel->SetSizeDelta({part.w * screen.x, part.h * screen.y});
		view.viewPanel->SetAnchoredPosition(
			{(part.x + part.w / 2 - 0.5f) * screen.x, (part.y + part.h / 2 - 0.5f) * screen.y});
		if (Alive(view.viewCamera)) view.viewCamera->rect = part;
	}
}

static int Orientation(int view, int count) {
	if (count == 2) return view == 0 ? -1 : 1;
	return count > 2 && view >= 2 ? 2 : 0;
}

// --- Saved layouts

static void SaveLayout() {
	Viewports& state = State();
	if (state.isLoading || !state.isDirty || state.all.empty()) return;
	state.saved.resize(ViewportManager::maxViewCount);
	std::optional<ViewportSettings>& layout = state.saved[state.all.size() - 1];
	if (!layout) layout.emplace();
	layout->usernames.resize(ViewportManager::maxViewCount);
	layout->orientations.resize(ViewportManager::maxViewCount);
	for (const PlayerViewport& view : state.all) {
		layout->usernames[size_t(view.viewID)] = view.attachedPlayer ? view.attachedPlayer->userName : "";
		layout->orientations[size_t(view.viewID)] = view.orientation;
	}
	if (FileIO::JSONSaveFile(SETTINGS_FILE, state.saved)) state.isDirty = false;
}

static void LoadLayout() {
	Viewports& state = State();
	state.isLoading = true;
	FileIO::JSONLoadFile(SETTINGS_FILE, state.saved);
	state.saved.resize(ViewportManager::maxViewCount);
	const std::optional<ViewportSettings>& layout = state.saved[state.all.size() - 1];
	// A layout with too few entries counts as not saved.
	if (layout && layout->usernames.size() >= state.all.size() && layout->orientations.size() >= state.all.size())
		for (PlayerViewport& view : state.all) {
			view.orientation = layout->orientations[size_t(view.viewID)];
			ViewportManager::TryAttachPlayer(view.viewID, layout->usernames[size_t(view.viewID)]);
		}
	if (ViewportManager::PlayerCount() == 0) state.all[0].attachedPlayer = PlayerManager::Default();
	state.isLoading = state.isDirty = false;
}

static void OnFocus(bool focus) {
	if (!focus) SaveLayout();
}
static void OnScreenChange(int, int, ScreenResizer::KeshOrientation) { PlaceAll(); }

static void Listen(bool on) {
	if (std::exchange(State().isListening, on) == on) return;
	if (on) {
		ExecutionOrderPre::FocusListeners().Add<&OnFocus>();
		PanelManager::PanelChanges().Add<&SaveLayout>();
		ScreenResizer::ScreenChanges().Add<&OnScreenChange>();
	} else {
		ExecutionOrderPre::FocusListeners().Remove<&OnFocus>();
		PanelManager::PanelChanges().Remove<&SaveLayout>();
		ScreenResizer::ScreenChanges().Remove<&OnScreenChange>();
	}
}

// --- The manager

namespace ViewportManager {
void Init(int playersWanted) {
	Viewports& state = State();
	Listen(true);
	if (!Alive(state.rootHUDSetup))
		state.rootHUDSetup = ZELEng::Inst("Prefabs/GUI/Game_HUDs_Root")->Find<HUDRoot_Setup>();
	state.rootHUDSetup->ClearCanvases();

	const int count = playersWanted == 3 ? 4 : playersWanted;
	state.all.clear();
	for (int i = 0; i < count; i++) {
		PlayerViewport& view = state.all.emplace_back();
		view.viewID = i;
		view.orientation = Orientation(i, count);
		view.viewPanel = RectTransform::New("Viewport_" + std::to_string(i), state.rootHUDSetup->canvas_UI.Get());
		view.viewPanel->layer = GameLayers::getLayer_UI_SingleClick(i);
	}
	PlaceAll();
	if (GameRuntimeSetup::Get().arcadeGameIgnorePlayers)
		for (int i = 0; i < playersWanted; i++) {
			const std::string name = "Arcade_" + std::to_string(i);
			PlayerManager::CreatePlayer(name);
			TryAttachPlayer(i, name);
		}
	else
		LoadLayout();
	RaiseChanged();
}

void Finished() {
	PlaceAll();
	if (!State().all.empty()) GameRuntimeSetup::SetGameCamera(State().all[0].viewCamera);
}

void CleanUp() {
	Viewports& state = State();
	for (auto view = state.all.rbegin(); view != state.all.rend(); ++view) view->freeControllers();
	Listen(false);
	SaveLayout();
	for (const PlayerViewport& view : state.all)
		for (const Ref<SceneObject>& root : view.hideRoots)
			if (Alive(root)) Destroy(*root);
	state.all.clear();
	if (Alive(state.rootHUDSetup)) Destroy(state.rootHUDSetup->Owner());
	state.rootHUDSetup = nullptr;
	RaiseChanged();
}

PlayerViewport* GetView(int id) {
	auto& all = State().all;
	return id >= 0 && id < int(all.size()) ? &all[size_t(id)] : nullptr;
}

PlayerViewport* GetView(const PlayerBase& player) {
	for (PlayerViewport& view : State().all)
		if (view.attachedPlayer == &player) return &view;
	return nullptr;
}

int ViewportCount() { return int(State().all.size()); }

int PlayerCount() {
	return int(std::ranges::count_if(State().all, [](const PlayerViewport& view) { return view.attachedPlayer; }));
}

bool IsPlayerOK(std::string_view userName) {
	const PlayerBase* player = PlayerManager::GetPlayerByName(userName);
	return !player || !GetView(*player);
}

PlayerBase* GetLayerPlayer(const SceneObject& object) {
	const PlayerViewport* view = GetView(GameLayers::LayerIndex2ViewportID(object.layer));
	return view ? view->attachedPlayer : nullptr;
}

Ref<AttachedGame> GetLayerGame(const SceneObject& object) {
	const PlayerViewport* view = GetView(GameLayers::LayerIndex2ViewportID(object.layer));
	return view ? view->attachedGame : Ref<AttachedGame>();
}

bool TryAttachPlayer(int viewID, std::string_view userName) {
	PlayerBase* player = PlayerManager::GetPlayerByName(userName);
	PlayerViewport* view = GetView(viewID);
	if (!player || !view || GetView(*player)) return false;
	view->attachedPlayer = player;
	State().isDirty = true;
	RaiseChanged();
	return true;
}

void ShowHideViewportStuff(bool show) {
	for (const PlayerViewport& view : State().all)
		for (const Ref<SceneObject>& root : view.hideRoots)
			if (Alive(root)) root->SetActive(show);
}

Listeners<>& ViewportChanges() { return State().changes; }
} // namespace ViewportManager
