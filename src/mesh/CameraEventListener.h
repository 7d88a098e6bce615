#pragma once

#include "core/containers/Listeners.h"
#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"

// Forwards its camera's render callbacks to listeners.
class CameraEventListener : public EngBehavior, public CameraListener {
	COMPONENT(CameraEventListener, EngBehavior)

public:
	Listeners<> listenCullRender, listenPreRender, listenPostRender;

	void OnPreCull() override;
	void OnPreRender() override;
	void OnPostRender() override;
};
