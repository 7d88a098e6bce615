/*
 * Runs the intro as a chain of routines, each starting the next: the fade-in alongside a wait,
 * typing with a blinking cursor, a pause, then Skip and the load of the settings scene. A tap
 * enters the same chain at Skip. Typing steps request warm-ups, which can close the gates in the
 * per-app IntroState; typing goes on when these are opened or time out. After an additive load the
 * intro stays until DoFadeOutNow fades it and unloads the scene.
 */
#include "game/startup/LogoController.h"

#include "core/helpers/ZELEng.h"
#include "core/runtime/DeviceInfo.h"
#include "core/runtime/Tick.h"
#include "core/runtime/ZELThreading.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/canvas/Image.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resources/Scenes.h"
#include "game/startup/CompanyStarField.h"
#include "input/KeshTouchModule.h"
#include "mesh/CameraClearHandler.h"
#include "mesh/GlobalScreenFader.h"
#include "mesh/RenderTexturer.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"

#include <algorithm>

RECORD(LogoController::WarmupLevelSettings, levelNameToCache, loadMode)
DESCRIBE(LogoController,
		 (warmupLevelSettings, cacheAtCharPos, audioWriter, audioSource, rootPos, blockerSprite, cursorImage,
		  logoFillers, glowFiller, viewerQuad, sceneNameToUnload, runGCCollectAfterAllLoaded,
		  waitSecondsBeforePrintingStarts, waitSecondsAfterPrintingFinished, blinkSpeed, cursorAdvanceSpeed,
		  fadeInOutSpeed, charPlaces, offsetCharPlace),
		 (OnSkip))

namespace {
// Summed from frame weights, so the limit is about 1.7 seconds at any frame rate.
constexpr float MAX_FRAMES_AT_GATE = 100; // of 1/60 s
constexpr int SETTLE_FRAMES = 3;          // between the gates and each typing step

// Kept per app and not in the controller, so that the static functions still answer after the
// intro is gone.
struct IntroState {
	Ref<LogoController> instance;
	bool canStartLoadingNextLevel = true, canAndroidLoadNextLevel = true;
	bool allowSkipClick = false;
	size_t levelLoadingIndex = 0; // outlives the scene: a second intro doesn't warm up again
	bool isFadeOutStarted = false, hasFinished = false;
};

IntroState& State() { return PerApp<IntroState>(); }

void InstantiateIfFound(const Ref<SceneObject>& source, SceneObject& parent) {
	if (Alive(source)) Instantiate(*source, &parent);
}

void PrepareGame() {
	CameraClearHandler::SetClearManagerActive(true);
	KeshTouchModule::SetGameInputActive(false);
}
} // namespace

bool& LogoController::CanStartLoadingNextLevel() { return State().canStartLoadingNextLevel; }
bool& LogoController::CanAndroidLoadNextLevel() { return State().canAndroidLoadNextLevel; }
bool& LogoController::allowUserCompanyLogoSkipClick() { return State().allowSkipClick; }
bool LogoController::HasFinished() { return State().hasFinished; }

// --- Fading in

void LogoController::OnStart() {
	State().instance = this;
	State().isFadeOutStarted = false;
	State().hasFinished = false;
	CameraClearHandler::SetClearManagerActive(false);
	GlobalScreenFader::SetFade(0);
	blockerOriginalStartPos = blockerSprite->LocalPosition();
	SetVisibility(viewerQuadAlphaFade);
	SetCursorVisible(false);
	SetLogoFill(0);
	GameRuntimeSetup::Battery_SaveMode();
	start_ = ZELThreading::InvokeFrameDelayed(1, [this] { StartFadeIn(); });
}

void LogoController::OnDisabled() {
	State().instance = nullptr;
	// The routines and the delayed start use this object, so none may go on after it is disabled.
	StopAllRoutines();
}

void LogoController::StartFadeIn() {
	fade_ = StartRoutine(*this, FadeIn());
	typing_ = StartRoutine(*this, WaitThenType());
}

Routine LogoController::FadeIn() {
	co_await NextFrame();
	while (viewerQuadAlphaFade < 1) {
		// At 15 per second and 60 frames per second, alpha grows by 0.25 a frame, so the fade
		// takes about four frames. It may end above 1, which SetVisibility clamps.
		viewerQuadAlphaFade += Tick::fDeltaUnpausedTick() * fadeInOutSpeed;
		SetVisibility(viewerQuadAlphaFade);
		co_await NextFrame();
	}
}

// --- Typing

Routine LogoController::WaitThenType() {
	while (waitSecondsBeforePrintingStarts > 0) {
		waitSecondsBeforePrintingStarts -= DeviceInfo::fFrameTimeForFPS();
		co_await NextFrame();
	}
	blinking_ = StartRoutine(*this, Blink());
	// typing_ held this routine until now. Sharing the handle lets Skip stop either the wait or
	// the typing with one call.
	typing_ = StartRoutine(*this, Type());
}

Routine LogoController::Blink() {
	for (float timer = 0;;) {
		timer += DeviceInfo::fFrameTimeForFPS();
		if (timer > blinkSpeed) {
			timer -= blinkSpeed;
			SetCursorVisible(!cursorVisible);
		}
		co_await NextFrame();
	}
}

Routine LogoController::Type() {
	constexpr float MAX_TICK = 1 / 60.0f;
	// From 0.02 * 1.2 = 0.024 to 0.02 * 5.4 = 0.108 seconds.
	const auto nextDelay = [this] { return cursorAdvanceSpeed * (1 + Random::Range(0.2f, 4.4f)); };
	float waited = 0;
	float delay = nextDelay();
	cursorPrintingPos = 0;
	LoadDueWarmups(); // those that the first letter needs
	while (cursorPrintingPos < int(charPlaces.size())) {
		for (float i = 0; i < MAX_FRAMES_AT_GATE && !CanStartLoadingNextLevel(); i += Clock::FrameWeight())
			co_await NextFrame();
		// Opened by force after a timeout, or the next pass would wait the full time again.
		CanStartLoadingNextLevel() = true;
		for (float i = 0; i < MAX_FRAMES_AT_GATE && !CanAndroidLoadNextLevel(); i += Clock::FrameWeight())
			co_await NextFrame();
		CanAndroidLoadNextLevel() = true;
		for (int i = 0; i < SETTLE_FRAMES; i++) co_await NextFrame();

		// A pass spans at least four frames but counts just one of them, and at most 1/60 s of it.
		// At 60 frames per second a delay of 0.024 thus takes two passes, or eight frames, and
		// 0.108 takes seven passes, or 28 frames.
		waited += Clamp(Tick::deltaTimeUnscaled(), 0, MAX_TICK);
		if (waited >= delay) {
			waited = 0;
			delay = nextDelay();
			StepCursor();
		}
		co_await NextFrame();
	}
	for (float i = 0; i < MAX_FRAMES_AT_GATE && !CanStartLoadingNextLevel(); i += Clock::FrameWeight())
		co_await NextFrame();
	CanStartLoadingNextLevel() = true;
	if (runGCCollectAfterAllLoaded) ReleaseUnused();
	ending_ = StartRoutine(*this, PauseThenSkip());
}

void LogoController::StepCursor() {
	constexpr float FILL_LAG = 3; // the fill ends this far before the blocker
	constexpr float TYPING_VOLUME = 0.6f;
	cursorPrintingPos++;
	// The last step goes beyond the last place and only ends the typing, so an entry of
	// cacheAtCharPos must be below charPlaces.size() to be loaded.
	if (cursorPrintingPos >= int(charPlaces.size())) return;
	if (Alive(audioSource)) {
		audioSource->volume = TYPING_VOLUME * ConfigPersistent::Saved().SfxVolume();
		audioSource->PlayOnce(audioWriter);
	}

	const float x = charPlaces[cursorPrintingPos] - charPlaces.front() + offsetCharPlace;
	blockerSprite->SetLocalPosition(blockerOriginalStartPos + Vec3{x, 0, 0});
	// With the default places, position 1 gives x = 130 - 63 - 2 = 65 and a fill of 62 / 797,
	// about 0.08. At the last position x is 800, and 797 / 797 fills the logo completely.
	const float fill = (x - FILL_LAG) / charPlaces[charPlaces.size() - 2];
	SetLogoFill(fill);
	glowFiller->SetFillAmount(fill);
	SetCursorVisible(true);
	LoadDueWarmups();
}

void LogoController::LoadDueWarmups() {
	using LoadMode = WarmupLevelSettings::LoadMode;
	size_t& next = State().levelLoadingIndex;
	const size_t count = std::min(cacheAtCharPos.size(), warmupLevelSettings.size());
	// Stops at the first entry that isn't due, hence the ascending order. An entry without a
	// position in cacheAtCharPos is not loaded.
	while (next < count && cacheAtCharPos[next] <= cursorPrintingPos) {
		const WarmupLevelSettings& entry = warmupLevelSettings[next];
		next++;
		// The last entry counts as AsyncWait whatever its own mode, so that the typing waits for
		// it.
		const LoadMode mode = next == warmupLevelSettings.size() ? LoadMode::AsyncWait : entry.loadMode;
		// When several asynchronous entries fall due together, the gates stay as the last one sets
		// them.
		CanStartLoadingNextLevel() = mode != LoadMode::AsyncWait;
		CanAndroidLoadNextLevel() = mode == LoadMode::Wait || mode == LoadMode::AsyncForcedDontWait;
		if (mode == LoadMode::Wait) {
			InstantiateIfFound(Load<SceneObject>(entry.levelNameToCache), Owner());
			// One blocking load per step: a second entry for the same position is left to the next
			// step.
			return;
		}
		resQueue.emplace_back(entry.levelNameToCache);
	}
}

void LogoController::OnFrame() {
	// Backwards, because erasing shifts only the later elements, which have been visited already.
	for (size_t i = resQueue.size(); i-- > 0;) {
		if (!resQueue[i].IsDone()) continue;
		const Ref<SceneObject> loaded = resQueue[i].Asset();
		resQueue.erase(resQueue.begin() + std::ptrdiff_t(i));
		InstantiateIfFound(loaded, Owner());
	}
}

// --- Handing over to the game

Routine LogoController::PauseThenSkip() {
	// Has to come before the wait, which it sets to 0 for an additive or asynchronous load.
	ReadLoadMode();
	while (waitSecondsAfterPrintingFinished > 0) {
		waitSecondsAfterPrintingFinished -= DeviceInfo::fFrameTimeForFPS();
		co_await NextFrame();
	}
	HideCursor();
	Skip();
}

void LogoController::ReadLoadMode() {
	using enum GameRuntimeSetup::FirstGameLoadLevelMode;
	// Until the settings are there both flags stay false, which means a plain, replacing load.
	// Skip reads the mode again in case they have arrived since.
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	const auto mode = GameRuntimeSetup::Get().firstLevelLoadMode;
	useLoadAdditive = mode == LoadAdditive || mode == LoadAsyncAdditive;
	useAsyncLoading = mode == LoadAsync || mode == LoadAsyncAdditive;
	if (useLoadAdditive || useAsyncLoading) waitSecondsAfterPrintingFinished = 0;
}

void LogoController::OnSkip() {
	if (GameRuntimeSetup::IsGameInitialized() && allowUserCompanyLogoSkipClick()) Skip();
}

void LogoController::Skip() {
	ReadLoadMode();
	// After a tap during the final pause, PauseThenSkip may still call Skip; that call ends here.
	if (std::exchange(isAlreadySkipped, true)) return;
	PrepareGame();
	RenderTexturer::StopRendering();
	ZELEng::TryLoadScene("VireZazivuzi", true);
	// Stopped before the loop below, which moves the same cursor position.
	typing_.Stop();
	while (cursorPrintingPos < int(charPlaces.size())) StepCursor(); // requests the remaining warm-ups
	fade_.Stop();
	// An additive load keeps the intro's scene, so the fade is left to DoFadeOutNow. Otherwise the
	// load replaces the scene, and the fade comes first.
	if (useLoadAdditive)
		LoadNextLevel();
	else
		fade_ = StartRoutine(*this, FadeOut());
}

Routine LogoController::FadeOut() {
	while (viewerQuadAlphaFade > 0) {
		viewerQuadAlphaFade -= Tick::fDeltaUnpausedTick() * fadeInOutSpeed;
		SetVisibility(viewerQuadAlphaFade);
		co_await NextFrame();
	}
	HideCursor();
	co_await NextFrame();
	LoadNextLevel();
}

void LogoController::LoadNextLevel() {
	// After an additive load the final fade ends here again, if the scene is not gone by then.
	if (std::exchange(isNextLevelLoaded_, true)) return;
	RenderTexturer::StopRendering();
	PrepareGame();
	HideCursor();
	GlobalScreenFader::SetFade(useAsyncLoading ? 0 : 1);
	if (useAsyncLoading) {
		CompanyStarField::StopParticles();
		ZELEng::LoadSceneA("Game_Settings_Init", useLoadAdditive);
	} else {
		ZELEng::LoadScene("Game_Settings_Init", useLoadAdditive);
	}
	// The check at the top keeps the fade started by FadeAway from getting here. It would stop
	// ending_, which by then is FadeAway itself, before the scene is unloaded.
	StopAllRoutines();
}

void LogoController::HideLogo() {
	const Ref<LogoController>& intro = State().instance;
	if (Alive(intro) && Alive(intro->rootPos)) intro->rootPos->SetActive(false);
}

void LogoController::DoFadeOutNow() {
	const Ref<LogoController>& intro = State().instance;
	if (State().isFadeOutStarted || !Alive(intro)) {
		State().hasFinished = true;
		return;
	}
	State().isFadeOutStarted = true;
	intro->ending_ = StartRoutine(*intro, intro->FadeAway());
}

Routine LogoController::FadeAway() {
	HideLogo();
	fade_ = StartRoutine(*this, FadeOut());
	while (viewerQuadAlphaFade > 0) co_await NextFrame();
	Scenes::Unload(sceneNameToUnload);
	// No member is used from here on, as the unload can take this object with it. The delayed call
	// needs no object, and its handle isn't among those that OnDisabled stops.
	ZELThreading::InvokeFrameDelayed(2, &ReleaseUnused); // the intro's images are large, and never shown again
	CameraClearHandler::ForceUpdateClearCameraNow();
	State().hasFinished = true;
}

// --- Looks

void LogoController::SetVisibility(float alpha) {
	static const Property COLOR("_Color");
	static const Property GAMMA("_GammaPer1");
	static const Property UV_SHIFT("_UVShift");
	Material& material = *viewerQuad->materials.at(0);
	material.Set(COLOR, Color{1, 1, 1, Clamp01(alpha)});
	material.Set(GAMMA, 1.0f); // the fade is linear
	material.Set(UV_SHIFT, Vec4{1 / float(ScreenResizer::screenWidth())});
}

void LogoController::SetLogoFill(float amount) {
	constexpr float MINIMUM_FILL = 0.001f;
	for (const Ref<Image>& image : logoFillers) {
		// Below 0.001 the image is hidden through its alpha, while the fill amount itself stays at
		// 0.001.
		image->color.a = amount < MINIMUM_FILL ? 0 : 1;
		image->SetFillAmount(std::max(amount, MINIMUM_FILL));
	}
}

void LogoController::SetCursorVisible(bool visible) {
	cursorVisible = visible;
	if (!Alive(cursorImage)) return;
	cursorImage->color.a = visible ? 1 : 0;
	cursorImage->DirtyVertices();
}

void LogoController::HideCursor() {
	// Without this the next blink would show the cursor again.
	blinking_.Stop();
	SetCursorVisible(false);
}

void LogoController::StopAllRoutines() {
	for (Handle* routine : {&start_, &fade_, &typing_, &blinking_, &ending_}) routine->Stop();
}
