#pragma once

#include "core/runtime/EngBehavior.h"

// Lets its object, which stands at the top of a scene, outlive the scene.
class Persistent : public EngBehavior {
	COMPONENT(Persistent, EngBehavior)
	void OnWake() override;
};
