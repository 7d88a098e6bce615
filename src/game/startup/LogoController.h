#pragma once

#include "core/runtime/EngBehavior.h"

// The intro: shows the makers' name while the game loads, and fades out over the first metres of the tunnel. Until it
// is drawn it hands on at once, and has always finished.
class LogoController : public EngBehavior {
	COMPONENT(LogoController, EngBehavior)

public:
	static void HideLogo() {}
	static void DoFadeOutNow() {}
	static bool HasFinished() { return true; }

private:
	void OnStart() override;
};
