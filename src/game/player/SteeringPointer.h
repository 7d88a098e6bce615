#pragma once

#include "core/runtime/EngBehavior.h"

// Gives the mouse to the device while the ship is steered, and to the pages at all other times.
class SteeringPointer : public EngBehavior {
	COMPONENT(SteeringPointer, EngBehavior)

private:
	void OnFrame() override;
	void OnDisabled() override;
};
