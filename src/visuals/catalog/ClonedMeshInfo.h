#pragma once

#include "shapes/ShapeCreationInfo.h"
#include "visuals/catalog/MeshRendererLinker.h"

// A copy of a built mesh, with materials of its own. Its sizes and hit tests answer even after it is recycled.
class ClonedMeshInfo {
public:
	ClonedMeshInfo(const ShapeCreationInfo& master, SceneObject* root); // an invisible marker when there is no mesh
	~ClonedMeshInfo() { Recycle(); }
	ClonedMeshInfo(const ClonedMeshInfo&) = delete;
	void Recycle();

	Ref<SceneObject> clonedGO;
	Ref<MeshRendererLinker> refMeshLinker; // none for markers
	const ShapeCreationInfo& refCreationInfo;

	const OOBB_3D_Thin& fullMeshOOBB() const { return refCreationInfo.origFullOOOBB; }
	const OOBB_2D_Thin& fullStripOOBB() const { return refCreationInfo.origStripOOOBB; }
	Vec3 OOBBTargetCenterLocalPos() const;   // what weapons aim at
	Ref<SceneObject> refExplosionGO() const; // none for markers

	// In the copy's own space.
	bool IsLocalLineShapeHit(Vec3 start, Vec3 end, Vec3& hitLocalPos) const;
};
