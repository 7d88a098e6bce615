#pragma once

#include "shapes/ShapeCreationInfo.h"
#include "visuals/catalog/MeshRendererLinker.h"

// An instance of a pooled mesh, with its own materials. Bounds and hit tests still work after Recycle.
class ClonedMeshInfo {
public:
	// A master without a mesh gives an invisible marker.
	ClonedMeshInfo(const ShapeCreationInfo& master, SceneObject* root);
	~ClonedMeshInfo() { Recycle(); }
	ClonedMeshInfo(const ClonedMeshInfo&) = delete;
	void Recycle();

	Ref<SceneObject> clonedGO;
	Ref<MeshRendererLinker> refMeshLinker; // null for markers
	const ShapeCreationInfo& refCreationInfo;

	const OOBB_3D_Thin& fullMeshOOBB() const { return refCreationInfo.origFullOOOBB; }
	const OOBB_2D_Thin& fullStripOOBB() const { return refCreationInfo.origStripOOOBB; }
	Vec3 OOBBTargetCenterLocalPos() const;   // the point that weapons aim at
	Ref<SceneObject> refExplosionGO() const; // null for markers

	// Tests a local-space segment against the mesh's outline, so that holes let it through. Test the bounding box
	// first: the part of the segment that lies before the box is treated as if it were inside.
	bool IsLocalLineShapeHit(Vec3 start, Vec3 end, Vec3& hitLocalPos) const;
};
