#pragma once

#include "core/runtime/EngBehavior.h"

// Makes its object, which must be a scene root, survive scene loads.
class Persistent : public EngBehavior {
	COMPONENT(Persistent, EngBehavior)
	void OnWake() override;
};
