#pragma once

#include "core/runtime/KeshBehavior.h"

// Decides what mouse, keys and pad control: the ship while it is being flown, and the pages' pointer at all other
// times. The ship keeps its position through a pause, and every run starts from the center.
class SteeringPointer : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(SteeringPointer, KeshBehavior)

private:
	void OnUpdate() override;
	void OnDisabled() override;

	bool wasInRun_ = false;
};
