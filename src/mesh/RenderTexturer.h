#pragma once

#include "core/runtime/ScreenResizer.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"

// Renders a set of cameras into one texture, and shows it on a quad that exactly fills another camera's view. The quad
// gets its own copy of its material.
class RenderTexturer : public Component {
	COMPONENT(RenderTexturer, Component)

public:
	// Switches the cameras of the newest instance off. Their last image stays on the quad.
	static void StopRendering();

	int GetWidth() const { return Alive(renderTexture) ? renderTexture->Width() : 0; }
	int GetHeight() const { return Alive(renderTexture) ? renderTexture->Height() : 0; }

	std::vector<Ref<Camera>> renderToTextureCameras;
	Ref<MeshRenderer> quadMeshRenderer;
	Ref<Camera> viewerCamera;
	Ref<SceneObject> quad; // of unit size, in front of the viewer camera
	int depthBuffer = 0;   // bits
	int resolutionDivision = 1;
	Texture::Filter filtering = Texture::Filter::Bilinear;
	int antialiasing = 1; // samples per pixel

private:
	void OnWake() override;
	void OnStart() override;
	void OnDestroyed() override;
	void OnScreenChanged(int width, int height, ScreenResizer::KeshOrientation orientation);
	void allocateRenderTextureAndAlignQuad();
	void SetTexture(const Ref<RenderTexture>& texture); // destroys the previous one

	Ref<RenderTexture> renderTexture;
};
