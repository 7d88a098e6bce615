#include "visuals/lasers/VolumeLaserManager.h"

#include "engine/objects/Describe.h"
#include "engine/objects/Guard.h"
#include "engine/render/Layers.h"

DESCRIBE(VolumeLaserManager, (), ())

namespace {
constexpr int WARMUP_COUNT = 40;

struct LaserScene {
	Ref<SceneObject> root;
	Ref<Camera> projectionCamera;
};
} // namespace

const Ref<SceneObject>& VolumeLaserManager::GetRecycledVolumeLaser(VolumeLaser*& laser, ColorSet color) {
	laser = VolumeLaser::GetLaser(color);
	return laser->myGO();
}

void VolumeLaserManager::WarmupLasers() {
	if (Camera::All().empty()) return;
	const Ref<Camera> previousCamera = ProjectionCamera();
	SetProjectionCamera(Camera::All().front());
	std::vector<VolumeLaser*> lasers;
	// Warming up is optional: missing lasers are built on first use.
	Guarded("the lasers' warm-up", [&] {
		for (int i = 0; i < WARMUP_COUNT; ++i) {
			VolumeLaser* laser = lasers.emplace_back(VolumeLaser::GetLaser(ColorSet::Aqua));
			laser->SetNewCoords({0, -4000, 200}, {200, -4000, 200}, 0.001f, 0.001f);
			laser->updateProjection();
		}
	});
	RecycleElements(lasers);
	SetProjectionCamera(previousCamera);
}

const Ref<Camera>& VolumeLaserManager::ProjectionCamera() { return PerApp<LaserScene>().projectionCamera; }
void VolumeLaserManager::SetProjectionCamera(const Ref<Camera>& camera) {
	PerApp<LaserScene>().projectionCamera = camera;
}

SceneObject& VolumeLaserManager::rootLasers() {
	Ref<SceneObject>& root = PerApp<LaserScene>().root;
	if (!Alive(root)) {
		root = SceneObject::New("Lasers");
		root->layer = Layers::Index("Ignore");
		root->SetPersistent();
	}
	return *root;
}
