#pragma once

#include "core/runtime/EngBehavior.h"

// Arranges what is below it whenever its page is shown.
class UIOrdererBase : public EngBehavior {
	COMPONENT(UIOrdererBase, EngBehavior)
public:
	virtual void ShowNowForceRealign() {}
};
