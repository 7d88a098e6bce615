#pragma once

#include "engine/canvas/EventSystem.h"
#include "engine/frame/Schedule.h"

#include <array>
#include <string>

// Turns touches into presses, clicks and drags on the canvases. Every press is followed by exactly one release or
// cancel, even if its page closes or input is disabled in between.
class KeshTouchModule : public InputModule {
	COMPONENT(KeshTouchModule, InputModule)

public:
	static KeshTouchModule* instance(); // may be null

	// Three independent gates. Input is enabled only while all are open, and closing one cancels all open presses.
	static void SetGameInputActive(bool active);
	static void SetFaderInputEnabled(bool enabled);
	static void SetAdInputEnabled(bool enabled);
	static bool globalInputEnabled();

	void DropAllInput();
	void Process() override;

	static void fakeButtonEvents(SceneObject& button); // sends enter, submit, down and up

	bool keepInputWarmed = false; // exercises the touch path ahead of real touches; read once, at start

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	void OnStart() override;
	void OnDestroyed() override;

private:
	static constexpr int inactiveFinger = -100;
	static constexpr int LAYERS = 32;
	struct OpenPress {
		int finger;
		Ref<SceneObject> object;
	};
	struct RecentPress {
		int finger;
		Ref<SceneObject> object;
		double time;
		int clickCount;
	};

	void onFocusLost(bool focus);
	void onKeepEventSystemHot();
	void warmup();
	void ProcessTouch(const Touch& touch);
	bool MayTouch(int layer, int finger, bool pressed);
	void Press(int finger, PointerData& data);
	int CountClick(int finger, const Ref<SceneObject>& pressed);
	void Release(int finger, PointerData& data);
	void Close(int finger); // forgets the finger's open press

	std::string SingleTouchLayers = "UI"; // layers with this name prefix serve one finger at a time
	std::array<bool, LAYERS> layersSingleTouchMode{};
	std::array<int, LAYERS> layerActiveFingerID{};
	std::vector<OpenPress> openEvents;
	std::vector<RecentPress> recentPresses_; // outlive a finger's pointer data, to count double clicks
	Handle keepHot_, warmup_;
	PointerData* current_ = nullptr; // the pointer whose events are being sent
	bool wasDropped_ = false;        // one of their handlers dropped all input
};
