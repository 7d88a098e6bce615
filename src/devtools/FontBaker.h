#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RawImage.h"
#include "engine/render/Camera.h"

// Renders the UI camera's view into a texture for inspection, and scales its own object to the same aspect ratio.
class FontBaker : public EngBehavior {
	COMPONENT(FontBaker, EngBehavior)

public:
	void render();
	void clean();

	Ref<Camera> uiCamera;
	Ref<SceneObject> hideRootOtherGUIs; // left out of the texture
	Ref<Material> matTextureViz;        // both show the result
	Ref<RawImage> debugRawImage;
	Ref<RenderTexture> rt;
};
