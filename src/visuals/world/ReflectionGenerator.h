#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"

class SceneObject;

// A camera that looks back from a place in the tunnel, for surfaces that mirror what is behind the player. No scene has
// one yet.
class ReflectionGenerator : public EngBehavior {
	COMPONENT(ReflectionGenerator, EngBehavior)

public:
	int resolution = 64;
	float near = 0.1f, far = 150;
	Ref<SceneObject> followPoint;

	static ReflectionGenerator& CreateReflectionProbe(const Ref<SceneObject>& followPoint);
	static void updateReflections(); // all of them, once a frame
	const Ref<RenderTexture>& GetTexture2D() const { return tex2d; }

protected:
	void OnEnabled() override;
	void OnDisabled() override;

private:
	void Render();

	Ref<Camera> cam;
	Ref<RenderTexture> tex2d;
};
