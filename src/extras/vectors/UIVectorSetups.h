#pragma once

#include "core/runtime/Singleton.h"
#include "engine/render/MeshFilter.h"
#include "mesh/EdgeMesh.h"

// The named outlines that vector graphics draw, in coordinates from -1 to 1: the authored ones of
// Prefabs/Vectors/UIVectorSetups, and generated regular polygons.
class UIVectorSetups : public Singleton<UIVectorSetups> {
	COMPONENT(UIVectorSetups, Singleton)
public:
	struct UIVectorSetup {
		CountedRef<EdgeMesh> edgeMesh_recyclable;
	};

	// An unknown name gives "corners". Null if that is missing too, or if no scene holds the store.
	static const UIVectorSetup* GetVector(std::string_view name);

	void initSingleton() override;

	// Meshes whose edges in the plane z = 0 are the lines. Each may be null.
	Ref<MeshFilter> vectorCorners, vectorCornersWide, vectorDistantWalls, vectorSideRails, vectorStripes,
		vectorStripesWider, vectorSquare, vectorCircle, vectorPellucor, vectorLogo;
};
