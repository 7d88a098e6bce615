#include "visuals/world/ReflectionGenerator.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"

DESCRIBE(ReflectionGenerator, (resolution, near, far, followPoint), ())

namespace {
struct Probes {
	std::vector<ReflectionGenerator*> all;
};
}

ReflectionGenerator& ReflectionGenerator::CreateReflectionProbe(const Ref<SceneObject>& followPoint) {
	auto& probe = SceneObject::New("Reflections")->Add<ReflectionGenerator>();
	probe.resolution = 32;
	probe.followPoint = followPoint;
	return probe;
}

void ReflectionGenerator::OnEnabled() { PerApp<Probes>().all.push_back(this); }

void ReflectionGenerator::OnDisabled() { std::erase(PerApp<Probes>().all, this); }

void ReflectionGenerator::updateReflections() {
	for (ReflectionGenerator* probe : PerApp<Probes>().all) probe->Render();
}

void ReflectionGenerator::Render() {
	if (!Alive(followPoint)) return;
	if (!Alive(cam)) {
		cam = &Owner().Add<Camera>();
		cam->SetEnabled(false); // rendered on demand only
		cam->fieldOfView = 90;
		cam->nearPlane = near;
		cam->farPlane = far;
		cam->cullingMask = 1;
		cam->target = tex2d = New<RenderTexture>(resolution, resolution, 16);
	}
	Owner().SetPosition(followPoint->Position());
	Owner().SetRotation(followPoint->Rotation() * Euler({0, 180, 0}));
	cam->Render();
}
