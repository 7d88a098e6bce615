#include "visuals/world/ReflectionGenerator.h"

#include "core/helpers/SceneObjects.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/render/Layers.h"

DESCRIBE(ReflectionGenerator, (resolution, near, far, followPoint), ())

namespace {
struct Probes {
	std::vector<ReflectionGenerator*> all;
};
} // namespace

ReflectionGenerator& ReflectionGenerator::CreateReflectionProbe(const Ref<SceneObject>& followPoint) {
	auto& probe = SceneObject::New("Reflections")->Add<ReflectionGenerator>();
	probe.Setup(32, 0.1f, 150, followPoint);
	return probe;
}

void ReflectionGenerator::Setup(int newResolution, float newNear, float newFar, const Ref<SceneObject>& follow) {
	resolution = newResolution;
	near = newNear;
	far = newFar;
	followPoint = follow;
	init();
}

void ReflectionGenerator::init() {
	if (Alive(cube) && cube->Width() != resolution) DestroyNow(*cube);
	if (!Alive(cube)) cube = New<CubeMap>(resolution);
	if (Alive(tex2d) && tex2d->Width() != resolution) DestroyNow(*tex2d);
	if (!Alive(tex2d)) tex2d = New<RenderTexture>(resolution, resolution, 16);

	cam = &FindOrAdd<Camera>(Owner());
	cam->SetEnabled(false); // it renders only on demand
	cam->cullingMask = Layers::Mask(Layers::Index("Default"));
	cam->nearPlane = near;
	cam->farPlane = far;
	cam->fieldOfView = 90;
	cam->clear = Camera::Clear::Color;
	cam->background = {0, 0, 0, 1};
}

void ReflectionGenerator::OnEnabled() { PerApp<Probes>().all.push_back(this); }

void ReflectionGenerator::OnDisabled() { std::erase(PerApp<Probes>().all, this); }

void ReflectionGenerator::updateReflections() {
	for (ReflectionGenerator* probe : PerApp<Probes>().all) probe->Render();
}

void ReflectionGenerator::Render() {
	if (!Alive(cam) || !Alive(cube) || !Alive(followPoint)) return;
	Owner().SetPosition(followPoint->Position());
	if (!Alive(tex2d)) return;
	Owner().SetRotation(followPoint->Rotation() * Euler({0, 180, 0}));
	cam->target = tex2d;
	cam->Render();
}
