#pragma once

#include "core/containers/Recyclable.h"
#include "mesh/EngMesh.h"
#include "palette/CurveTypes.h"

// A pooled scene object that shows one flare mesh just beyond the view camera's near plane.
class FlareMesh : public Pooled<FlareMesh> {
public:
	static constexpr std::array<std::string_view, 18> warmupFlareMeshNames = {
		"fogstar", "fogstar2", "star",   "star2",      "dust", "bloom",         "dot",   "dotring",  "dotring2",
		"ring",    "ring2",    "streak", "streakring", "ana",  "scanlinenoise", "blobs", "starring", "screenring"};

	static FlareMesh* NewFlare() { return Pool().Get(); }
	static void Warmup(); // leaves one object per warm-up name in the pool

	// Activates the object and binds it to the named mesh. An unknown name shows nothing.
	void CreateMesh(SceneObject& parentRoot, std::string_view refName, bool imOverBright, ColorSet color,
					LightningCurve laserType);
	// Places the object over the screen point of a world position.
	void updateViewportPos4WorldPos(Vec3 origWPos);
	void recycle();

	Ref<SceneObject> myGO;
	EngMesh umesh;
};
