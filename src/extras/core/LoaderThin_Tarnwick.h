#pragma once

#include "core/runtime/EngBehavior.h"

// In the loader scene of a second game, which has no intro.
class LoaderThin_Tarnwick : public EngBehavior {
	COMPONENT(LoaderThin_Tarnwick, EngBehavior)

	void OnStart() override;
};
