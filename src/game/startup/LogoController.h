#pragma once

#include "engine/canvas/PointerEvents.h"
#include "engine/frame/Schedule.h"
#include "engine/resources/ResourceRequest.h"

class AudioClip;
class AudioSource;
class Image;
class MeshRenderer;
class RectTransform;

// The intro: types the maker's logo like a typewriter. The typing is also the loading bar, since each letter loads some
// of the warm-up steps (Warmers.h) and waits for them. At the end it loads the star streaks and the game, and stays on
// top until the game's first logic asks it to fade away.
class LogoController : public Component, public PointerClickHandler {
	COMPONENT(LogoController, Component)

public:
	// A template that is instantiated when the cursor reaches a character position.
	struct WarmupLevelSettings {
		enum class LoadMode {
			Wait,               // loads at once; at most one per character
			AsyncWait,          // closes both gates
			AsyncDontWait,      // closes only the second gate
			AsyncForcedDontWait // closes neither
		};
		std::string levelNameToCache;
		LoadMode loadMode = LoadMode::Wait;
	};

	// The cursor waits at each closed gate, though never for more than 100 frames.
	static bool& CanStartLoadingNextLevel(); // the first gate: the warm-up step has started
	static bool& CanAndroidLoadNextLevel();  // the second gate, on every platform: it has finished its work
	static bool& allowUserCompanyLogoSkipClick();

	static void HideLogo();
	static void DoFadeOutNow(); // a second call, or one without an intro, sets HasFinished at once
	static bool HasFinished();

	void OnSkip(); // a tap; ignored unless skipping is allowed and the settings are loaded
	int CursorPlace() const { return cursorPrintingPos; }

	std::vector<WarmupLevelSettings> warmupLevelSettings;
	std::vector<int> cacheAtCharPos; // the character position of each entry, ascending; 0 is before the first letter

private:
	void OnStart() override;
	void OnFrame() override;
	void OnDisabled() override;
	void OnPointerClick(PointerData&) override { OnSkip(); }

	// In the order in which they run.
	void StartFadeIn();
	Routine FadeIn();
	Routine WaitThenType();
	Routine Blink();
	Routine Type();
	void StepCursor();
	void LoadDueWarmups();
	Routine PauseThenSkip();
	void ReadLoadMode();
	void Skip();
	Routine FadeOut();
	void LoadNextLevel();
	Routine FadeAway();

	void SetVisibility(float alpha);
	void SetLogoFill(float amount);
	void SetCursorVisible(bool visible);
	void HideCursor();
	void StopAllRoutines();

	// --- Authored
	Ref<AudioClip> audioWriter;
	Ref<AudioSource> audioSource;
	Ref<RectTransform> rootPos;
	Ref<RectTransform> blockerSprite; // moves along with the typing, and carries the cursor
	Ref<Image> cursorImage;
	std::vector<Ref<Image>> logoFillers;
	Ref<Image> glowFiller;
	Ref<MeshRenderer> viewerQuad; // shows all of the above through a RenderTexturer
	std::string sceneNameToUnload;
	bool runGCCollectAfterAllLoaded = true; // frees unused assets
	float waitSecondsBeforePrintingStarts = 0.7f;
	float waitSecondsAfterPrintingFinished = 1;
	float blinkSpeed = 0.24f;         // seconds between blinks
	float cursorAdvanceSpeed = 0.02f; // base time between characters
	float fadeInOutSpeed = 15;        // alpha per second
	std::vector<float> charPlaces{63, 130, 185, 241, 290, 325, 379, 429, 487, 540, 581, 631, 696, 755, 797, 865};
	float offsetCharPlace = -2;

	// --- State
	float viewerQuadAlphaFade = 0;
	bool cursorVisible = false;
	Vec3 blockerOriginalStartPos;
	int cursorPrintingPos = 0;
	bool isAlreadySkipped = false;
	bool useLoadAdditive = false;
	bool useAsyncLoading = false;
	bool isNextLevelLoaded_ = false;
	std::vector<ResourceRequest> resQueue;
	Handle start_, fade_, typing_, blinking_, ending_;
};
