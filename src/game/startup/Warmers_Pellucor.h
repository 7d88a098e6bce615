// The game's own warm-up steps, in the order in which they must run.
#pragma once

#include "game/startup/Warmers.h"

// License texts, curve stores, sounds, and the pools of the tunnel and its objects.
class Warmer_Pellucor_ShadersAndCurves : public Warmer {
	COMPONENT(Warmer_Pellucor_ShadersAndCurves, Warmer)

	void Work() override;
};

// The lookup textures.
class Warmer_Pellucor_Tex1 : public Warmer {
	COMPONENT(Warmer_Pellucor_Tex1, Warmer)

	void Work() override;

	bool warmAllAtOnce = true; // otherwise only the next kind
};

// Materials, and mesh phase 0.
class Warmer_Pellucor_Meshes : public Warmer {
	COMPONENT(Warmer_Pellucor_Meshes, Warmer)

public:
	// Phase 0: the listed templates and the HUD's icons. 1: GUI shapes, lasers, flares, the three catalogs and the
	// items. 2: the enemies. 3: the walls and the skybox. An error is logged, and ends only its phase.
	static void WarmNow(int phase);

private:
	void Work() override;

	std::vector<Ref<SceneObject>> prefabWarmup;
};

class Warmer_Pellucor_Meshes2 : public Warmer {
	COMPONENT(Warmer_Pellucor_Meshes2, Warmer)

	void Work() override { Warmer_Pellucor_Meshes::WarmNow(1); }
};

class Warmer_Pellucor_Meshes3 : public Warmer {
	COMPONENT(Warmer_Pellucor_Meshes3, Warmer)

	void Work() override { Warmer_Pellucor_Meshes::WarmNow(2); }
};

class Warmer_Pellucor_Meshes4 : public Warmer {
	COMPONENT(Warmer_Pellucor_Meshes4, Warmer)

	void Work() override { Warmer_Pellucor_Meshes::WarmNow(3); }
	void WorkAfterGate() override;
};

// Any remaining lookup textures, the star rims and the color presets.
class Warmer_Pellucor_Final : public Warmer {
	COMPONENT(Warmer_Pellucor_Final, Warmer)

	void Work() override;
};
