#pragma once

#include "core/runtime/EngBehavior.h"

// Decides what mouse, keys and pad control: the ship while it is being flown, and the pages' pointer at all other
// times. The ship keeps its position through a pause, and every run starts from the center.
class SteeringPointer : public EngBehavior {
	COMPONENT(SteeringPointer, EngBehavior)

private:
	void OnFrame() override;
	void OnDisabled() override;

	bool wasInRun_ = false;
};
