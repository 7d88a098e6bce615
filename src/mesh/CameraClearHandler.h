#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/base/Math.h"

#include <span>

class Camera;

// Several cameras render to the screen on top of each other. This makes only the one with the lowest depth clear it.
class CameraClearHandler : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(CameraClearHandler, KeshBehavior)

public:
	static void ForceUpdateClearCameraNow();
	static void UpdateClearColor(Color color);
	static void SetOpaqueRenderingMode(bool mode);  // the sky covers the whole screen
	static void SetClearManagerActive(bool active); // false leaves the cameras alone

	// The same for cameras that share a render texture. Returns the one that clears.
	static Camera* SetClearCamera4RenderTexture(std::span<Camera* const> cameras);

protected:
	void OnLastUpdate() override { ForceUpdateClearCameraNow(); }
};
