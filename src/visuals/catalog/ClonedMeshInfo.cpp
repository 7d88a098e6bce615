#include "visuals/catalog/ClonedMeshInfo.h"

#include <algorithm>

ClonedMeshInfo::ClonedMeshInfo(const ShapeCreationInfo& master, SceneObject* root) : refCreationInfo(master) {
	if (master.resultMeshes.empty()) {
		clonedGO = SceneObject::New(master.resultRefnames.empty() ? "marker" : master.resultRefnames[0], root);
		return;
	}
	clonedGO = Instantiate(*master.resultMeshes[0], root);
	refMeshLinker = clonedGO->Find<MeshRendererLinker>();
}

void ClonedMeshInfo::Recycle() {
	if (Alive(refMeshLinker)) {
		refMeshLinker->FreeMaterials();
		refMeshLinker->HideAllMeshRenderers();
	}
	if (Alive(clonedGO)) Destroy(*clonedGO);
	clonedGO = nullptr;
	refMeshLinker = nullptr;
}

Vec3 ClonedMeshInfo::OOBBTargetCenterLocalPos() const {
	const Vec3 center = fullMeshOOBB().Center();
	return refCreationInfo.creationAxis == ShapeCreationInfo::CreationAxis::CenterAxisZ ? Vec3{0, 0, center.z}
																						: Vec3{0, center.y, 0};
}

Ref<SceneObject> ClonedMeshInfo::refExplosionGO() const {
	return refCreationInfo.explosionMeshes.empty() ? nullptr : refCreationInfo.explosionMeshes[0];
}

bool ClonedMeshInfo::IsLocalLineShapeHit(Vec3 start, Vec3 end, Vec3& hitLocalPos) const {
	hitLocalPos = {};
	if (!refCreationInfo.rayCaster) return false;
	const OOBB_3D_Thin& box = fullMeshOOBB();
	const Vec3 size = box.RawSize();
	return refCreationInfo.rayCaster->IsLineHit(start, end, {box.Min.z, box.Max.z},
												0.98f * std::min({size.x, size.y, size.z}), hitLocalPos);
}
