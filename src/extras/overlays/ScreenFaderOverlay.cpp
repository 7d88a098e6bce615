#include "extras/overlays/ScreenFaderOverlay.h"

#include "core/helpers/ZELEng.h"
#include "engine/base/PerApp.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "input/KeshTouchModule.h"
#include "mesh/KeshMaterial.h"

namespace {
constexpr float nearBlack = 0.003f;

struct Overlay {
	Ref<Material> _faderMaterial;
	Ref<Camera> _faderCamera;

	void Init() {
		if (Alive(_faderMaterial)) return;
		const Ref<SceneObject> root = ZELEng::Inst("Prefabs/Common/GlobalFader");
		_faderCamera = root->Find<Camera>();
		const Ref<MeshRenderer> quad = root->FindBelow<MeshRenderer>();
		_faderMaterial = quad->materials.at(0)->Copy();
		_faderMaterial->name = "fadeMaterialClone";
		quad->materials[0] = _faderMaterial;
	}
};
} // namespace

float GlobalScreenFader::Fade() {
	PerApp<Overlay>().Init();
	return GetColor().a;
}

void GlobalScreenFader::updateMaterial() {
	const Overlay& overlay = PerApp<Overlay>();
	if (!Alive(overlay._faderMaterial) || !Alive(overlay._faderCamera)) return;
	const bool covers = Fade() > nearBlack;
	KeshTouchModule::SetFaderInputEnabled(!covers);
	overlay._faderCamera->SetEnabled(covers);
	overlay._faderMaterial->Set(KeshMaterial::Property_Color, GetColor());
}
