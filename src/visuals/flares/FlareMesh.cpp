/*
 * Binds pooled scene objects to generated flare meshes and pins them to the screen. A recycled
 * object is only switched off, so the next CreateMesh can reuse it if it is still alive.
 */
#include "visuals/flares/FlareMesh.h"

#include "engine/render/Camera.h"
#include "palette/TextureGenerator.h"
#include "visuals/effects/ScreenLayer.h"
#include "visuals/flares/FlareGenerator.h"
#include "visuals/flares/FlareManager.h"

void FlareMesh::Warmup() {
	std::vector<FlareMesh*> flares;
	for (const std::string_view name : warmupFlareMeshNames) {
		// All flares are taken before any goes back; recycling each in turn would let the pool
		// hand out the same one again.
		FlareMesh* flare = flares.emplace_back(NewFlare());
		flare->CreateMesh(FlareManager::rootScreenEffectLayer(), name, true, ColorSet::Red, LightningCurve::Laser2);
	}
	RecycleElements(flares);
}

void FlareMesh::CreateMesh(SceneObject& parentRoot, std::string_view refName, bool imOverBright, ColorSet color,
						   LightningCurve laserType) {
	if (!Alive(myGO)) myGO = SceneObject::New("Flare", &parentRoot);
	const Ref<Mesh> mesh = FlareGenerator::GetFlare(refName);
	// Without a mesh the object is hidden and its old binding stays untouched.
	myGO->SetActive(mesh != nullptr);
	if (mesh == nullptr) return;
	umesh.Init(mesh, myGO,
			   imOverBright ? FlareGenerator::FlareMaterialBright() : FlareGenerator::FlareMaterialSimple());
	umesh.TrySetValue(KeshMaterial::Property_LaserTexture, TextureGenerator::GetTextureByColor4Type(color, laserType));
	umesh.TrySetValue(KeshMaterial::Property_LaserTexture2, ZelTexture::Null());
}

void FlareMesh::updateViewportPos4WorldPos(Vec3 origWPos) {
	const Camera& camera = *FlareManager::ViewCam();
	const Vec3 onScreen = camera.ToViewport(origWPos);
	// Only the depth is replaced, so the flare covers the same screen point.
	myGO->SetPosition(camera.FromViewport({onScreen.x, onScreen.y, ScreenLayerDepth(camera)}));
}

void FlareMesh::recycle() {
	umesh.SetKeshMaterial(nullptr); // frees its clone for other flares
	if (Alive(myGO)) myGO->SetActive(false);
}
