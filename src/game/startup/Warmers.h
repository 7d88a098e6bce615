// The warm-up steps prepare whatever would otherwise stall the first game. Each sits on a template that the intro
// instantiates while it types; their order is authored in assets/Scenes/CompanyLogo. The steps in this file serve any
// game, those in Warmers_Pellucor.h this one.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/SceneObject.h"

// Opens the intro's first gate when it starts, and the second after its work. If the work throws, the engine logs the
// error and the intro goes on once the gate has timed out.
class Warmer : public EngBehavior {
	COMPONENT(Warmer, EngBehavior)

public:
	bool useCORoutine2 = false; // work in the frame after the start

protected:
	void OnStart() override;
	virtual void Work() = 0;
	virtual void WorkAfterGate() {} // what the intro need not wait for

private:
	Routine Run();
};

// Sets up the chosen game and loads its configuration. Without a chosen game, the settings scene does that later.
class Warmer_GameSettings : public Warmer {
	COMPONENT(Warmer_GameSettings, Warmer)

	void OnStart() override;
	void Work() override;
	void WorkAfterGate() override;

	Ref<SceneObject> prefabGameSettings;
	bool warmupADsHere = true;
};

class Warmer_ShaderVariants : public Warmer {
	COMPONENT(Warmer_ShaderVariants, Warmer)

	void Work() override;

	std::vector<std::string> shaderCollectionsToWarmup; // shader programs, each compiled with all its variants
};

class Warmer_FontAtlas : public Warmer {
	COMPONENT(Warmer_FontAtlas, Warmer)

	void Work() override;
};

// Opens no gate, so it must be loaded with AsyncForcedDontWait, and not as the last entry.
class Warmer_Sensors : public EngBehavior {
	COMPONENT(Warmer_Sensors, EngBehavior)

	void OnStart() override;

	bool warmupSensors = true;
	bool warmupInternetTime = true;
	std::vector<std::string> nistTimeServers; // without one, InternetTime never connects
};

// Only opens the gates: sprites need no preparation.
class Warmer_Sprites : public Warmer {
	COMPONENT(Warmer_Sprites, Warmer)

	void Work() override {}
};
