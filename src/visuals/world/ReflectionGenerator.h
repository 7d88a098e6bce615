#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"

class SceneObject;

// A reflection probe: a camera that follows an object and renders the view behind it into a texture.
class ReflectionGenerator : public EngBehavior {
	COMPONENT(ReflectionGenerator, EngBehavior)

public:
	int resolution = 64;
	float near = 0.1f, far = 150;
	Ref<SceneObject> followPoint;

	static ReflectionGenerator& CreateReflectionProbe(const Ref<SceneObject>& followPoint);
	static void updateReflections(); // renders all probes; call it once per frame
	const Ref<RenderTexture>& GetTexture2D() const { return tex2d; }

protected:
	void OnEnabled() override;
	void OnDisabled() override;

private:
	void Render();

	Ref<Camera> cam;
	Ref<RenderTexture> tex2d;
};
