#pragma once

#include "core/runtime/Singleton.h"
#include "engine/render/Mesh.h"

class KeshMaterial;

// Builds the flare meshes once, one for each child with FlareMeshParameters, and shares them by name.
class FlareGenerator : public Singleton<FlareGenerator> {
	COMPONENT(FlareGenerator, Singleton)

public:
	static constexpr float DebugGlobalScale = 0.3f; // applied to every flare mesh

	// Null for an unknown name. The mesh stays readable, so that the UI can cut shapes from it.
	static Ref<Mesh> GetFlare(std::string_view refName);
	// In degrees. Throws for an unknown name.
	static float GetHalfAngleStepBetweenStreaks(std::string_view refName);

	static const KeshMaterial* FlareMaterialBright();
	static const KeshMaterial* FlareMaterialSimple();

	void initSingleton() override;
};
