#pragma once

#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "extras/compositing/Effect.h"

// Draws the compositor's effects: a camera renders a quad with each effect's material, alternating between two render
// textures. The template Prefabs/Compositing/CompositorRenderer holds a complete set-up.
class CompositorRenderer : public Component {
	COMPONENT(CompositorRenderer, Component)
public:
	static const Ref<CompositorRenderer>& instance(); // null if the scene has none

	// Runs the effects over the first input, at its size. `output` is reused if it has that size. Does nothing without
	// a first input.
	static void Render(Ref<Texture>& output, std::span<const Compositing::Effect> effects,
					   std::span<const Ref<Texture>> inputs);
	void CleanRenderTargets();

private:
	void OnWake() override;
	void OnDestroyed() override { CleanRenderTargets(); }

	// Leaves the result in currentSource.
	void Draw(const Compositing::Effect& effect, const Ref<Texture>& image, std::span<const Ref<Texture>> moreInputs);
	void copy2FinalTexture(Ref<Texture>& output) const;

	Ref<Camera> compCamera;
	Ref<SceneObject> effectQuad;
	Ref<MeshRenderer> quadRenderer;
	Ref<RenderTexture> currentSource, currentTarget;
};
