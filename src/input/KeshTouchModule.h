#pragma once

#include "engine/canvas/EventSystem.h"

#include <array>
#include <string>

// Turns fingers into presses, clicks and drags on the canvases. Each press gets exactly one release or cancel, whatever
// becomes of finger, page and input meanwhile.
class KeshTouchModule : public InputModule {
	COMPONENT(KeshTouchModule, InputModule)

public:
	static KeshTouchModule* instance(); // may be none

	// Three systems may close the input for a while; it is open when none does. Closing it cancels all open presses.
	static void SetGameInputActive(bool active);
	static void SetFaderInputEnabled(bool enabled);
	static void SetAdInputEnabled(bool enabled);
	static bool globalInputEnabled();

	void DropAllInput();
	void Process() override;

	static void fakeButtonEvents(SceneObject& button); // as if a finger had come, pressed and gone

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	void OnStart() override;

private:
	static constexpr int inactiveFinger = -100, LAYERS = 32;
	struct OpenPress {
		int finger;
		Ref<SceneObject> object;
	};

	void onFocusLost(bool focus);
	void ProcessTouch(const Touch& touch);
	bool MayTouch(int layer, int finger, bool pressed);
	void Press(int finger, PointerData& data);
	void Release(int finger, PointerData& data);
	void Close(int finger); // its press has had its release

	std::string SingleTouchLayers = "UI"; // layers whose names begin so serve one finger at a time
	std::array<bool, LAYERS> layersSingleTouchMode{};
	std::array<int, LAYERS> layerActiveFingerID{};
	std::vector<OpenPress> openEvents;
	PointerData* current_ = nullptr; // whose events are being sent
	bool wasDropped_ = false;        // by one of them
};
