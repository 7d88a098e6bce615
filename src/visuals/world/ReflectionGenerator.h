#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"
#include "engine/render/CubeMap.h"

class SceneObject;

// A reflection probe: a camera that follows an object and renders what is behind it into a small texture, once per
// frame of a game. No scene has one.
class ReflectionGenerator : public EngBehavior {
	COMPONENT(ReflectionGenerator, EngBehavior)

public:
	using Direction = CubeMap::FaceMask;

	int resolution = 64;
	float near = 0.1f, far = 150;
	Ref<SceneObject> followPoint;

	static ReflectionGenerator& CreateReflectionProbe(const Ref<SceneObject>& followPoint);
	static void updateReflections(); // renders every enabled probe that has been set up

	// Creates the camera and both targets. A target of another resolution is destroyed and replaced.
	void Setup(int newResolution, float newNear, float newFar, const Ref<SceneObject>& follow);
	const Ref<RenderTexture>& GetTexture2D() const { return tex2d; }
	const Ref<CubeMap>& GetCubemap() const { return cube; } // for its user to fill: the probe doesn't render into it

protected:
	void OnEnabled() override;
	void OnDisabled() override;

private:
	void init();
	void Render();

	Ref<Camera> cam;
	Ref<CubeMap> cube;
	Ref<RenderTexture> tex2d;
};
