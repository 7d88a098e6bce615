/*
 * Keeps a laser's scene object, material and two bones together. Init binds them and can run
 * again; UpdateBones then poses the bones, and after forceClear a new Init is needed before the
 * next pose.
 */
#include "visuals/lasers/BoneLaserRenderer.h"

#include "core/helpers/SceneObjects.h"
#include "mesh/KeshMaterialSetups.h"
#include "palette/TextureGenerator.h"
#include "visuals/lasers/BoneLaserHelper.h"

void BoneLaserRenderer::Init(const Ref<SceneObject>& obj, ColorSet color) {
	myobj = obj;
	myColor = color;
	umesh.Init(BoneLaserHelper::InstanceMesh(), myobj, KeshMaterialSetups::GetMaterialRef(KeshMaterialType::FreeLaser),
			   EngMesh::RenderType::Skinned);
	if (!HasBones()) createBoneObjects();

	const ColorSet haloColor = TextureGenerator::debugGetRandomColor();
	umesh.TrySetValue(KeshMaterial::Property_LaserTexture,
					  TextureGenerator::GetTextureByColor4Type(myColor, LightningCurve::Laser1));
	umesh.TrySetValue(KeshMaterial::Property_LaserTexture2,
					  TextureGenerator::GetTextureByColor4Type(haloColor, LightningCurve::GlowWide));
}

bool BoneLaserRenderer::HasBones() const {
	// After forceClear the null bones match no child, so Init builds new ones.
	const auto children = myobj->Children();
	return children.size() == 2 && children[0] == boneStart && children[1] == boneEnd;
}

void BoneLaserRenderer::createBoneObjects() {
	// HasBones expects exactly two children, so older ones must go first.
	DestroyChildren(*myobj);
	boneStart = SceneObject::New("Start", myobj.Get());
	boneEnd = SceneObject::New("End", myobj.Get());
	// The order is the mesh's bone index: 0 is the rear disc, 1 the front.
	umesh.SetBones({boneStart, boneEnd});
}

void BoneLaserRenderer::UpdateBones(Vec3 w0, Vec3 w1, Quat r0, Quat r1) {
	boneStart->SetLocalPosition(w0);
	boneEnd->SetLocalPosition(w1);
	boneStart->SetLocalRotation(r0);
	boneEnd->SetLocalRotation(r1);
}

void BoneLaserRenderer::forceClear() {
	umesh.Clean();
	boneStart = nullptr; // the next Init binds new bones to its new renderer
	boneEnd = nullptr;
}
