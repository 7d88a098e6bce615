#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/base/Math.h"

#include <span>

class Camera;

// Several cameras draw on the screen, one on top of the other. This lets exactly one of them clear it: the lowest.
class CameraClearHandler : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(CameraClearHandler, KeshBehavior)

public:
	static void ForceUpdateClearCameraNow();
	static void UpdateClearColor(Color color);
	static void SetOpaqueRenderingMode(bool mode);  // the sky covers the whole screen
	static void SetClearManagerActive(bool active); // false leaves all cameras as they are

	// The same among cameras that draw into a texture. Answers the one that clears.
	static Camera* SetClearCamera4RenderTexture(std::span<Camera* const> cameras);

protected:
	void OnLastUpdate() override { ForceUpdateClearCameraNow(); }
};
