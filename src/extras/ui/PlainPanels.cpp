#include "extras/ui/PlainPanels.h"

#include "audio/AudioManager.h"
#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "extras/core/Parallel.h"
#include "input/KeshTouchModule.h"

DESCRIBE(Panel_Config, (), (OnDebugParallel))
DESCRIBE(Panel_Pause, (rootPauseContextMenu, rootCornerButtons), (OnResume, OnConfig, OnStory))
DESCRIBE(Panel_FPS, (), ())

static constexpr Color BLACK{0, 0, 0, 1};

// Registered under its full name, because the plain name belongs to the game's own Panel_MainMenu.
const Class& ZELCore::Panels::Panel_MainMenu::StaticClass() {
	static const Class type = DescribeClass<Panel_MainMenu>("ZELCore.Panels.Panel_MainMenu");
	return type;
}
static const ClassEntry entry("ZELCore.Panels.Panel_MainMenu", &ZELCore::Panels::Panel_MainMenu::StaticClass);

void ZELCore::Panels::Panel_MainMenu::OnWake() {
	Panel::OnWake();
	RegisterName(BLACK, PanelConfig::Blocking | PanelConfig::CanShowBanner_Bottom);
	KeshTouchModule::SetGameInputActive(true);
}

void ZELCore::Panels::Panel_MainMenu::OnEvent(PanelEvent event) {
	if (event == PanelEvent::Show || event == PanelEvent::Hide) showRoots(event == PanelEvent::Show);
}

void Panel_Config::OnWake() {
	Panel::OnWake();
	RegisterName(BLACK, PanelConfig::Overlayed);
}

void Panel_Config::OnEvent(PanelEvent event) {
	if (event == PanelEvent::Show || event == PanelEvent::Hide) showRoots(event == PanelEvent::Show);
}

void Panel_Config::OnDebugParallel() {
	constexpr int CALLS = 4, INCREMENTS = 10'000'000;
	struct Counters {
		int threadValue = 100;
		volatile int values[8] = {}; // volatile, or the compiler would fold each loop into one addition
	};
	AudioManager::PlayUIClick();
	const auto counters = std::make_shared<Counters>(); // per run: it may outlive the panel, or overlap the next run
	Log::Error("OnDebugParallel " + std::to_string(counters->threadValue));
	const auto count = [counters](int call) {
		Log::Error("call: " + std::to_string(call));
		for (int i = 0; i < INCREMENTS; i++) counters->values[call] = counters->values[call] + 1;
	};
	ZELThreading::Parallel(CALLS, count, [counters] {
		for (int call = 0; call < CALLS; call++) counters->threadValue += counters->values[call];
		Log::Error("finished: " + std::to_string(counters->threadValue));
	});
}

void Panel_Pause::OnWake() {
	Panel::OnWake();
	RegisterName(BLACK, PanelConfig::Overlayed | PanelConfig::BatterySaver);
	if (Alive(rootPauseContextMenu)) rootPauseContextMenu->SetActive(false);
}

void Panel_Pause::OnEvent(PanelEvent event) {
	if (event == PanelEvent::Changed && Alive(rootCornerButtons))
		rootCornerButtons->SetActive(PanelManager::IsShowingPanel(PanelManager::common_GameView));
	if ((event == PanelEvent::Show || event == PanelEvent::Hide) && Alive(rootPauseContextMenu))
		rootPauseContextMenu->SetActive(event == PanelEvent::Show);
}

void Panel_Pause::OnResume() {
	AudioManager::PlayUIClick();
	PanelManager::GoBack_User();
}

void Panel_Pause::OnConfig() {
	AudioManager::PlayUIClick();
	PanelManager::ShowView_Stacked(PanelManager::common_Config);
}

void Panel_Pause::OnStory() {
	AudioManager::PlayUIClick();
	PanelManager::ShowView_Stacked(PanelManager::common_Story);
}
