#include "devtools/FontBaker.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"

DESCRIBE(FontBaker, (uiCamera, hideRootOtherGUIs, matTextureViz, debugRawImage), (render, clean))

void FontBaker::render() {
	clean();
	const int width = uiCamera->PixelWidth(), height = uiCamera->PixelHeight();
	Log::Warning("RT: " + std::to_string(width) + ", " + std::to_string(height));
	Owner().SetLocalScale({float(width) / float(height), 1, 1});
	rt = New<RenderTexture>(width, height);
	rt->name = "FontBaker";

	hideRootOtherGUIs->SetActive(false);
	uiCamera->target = rt;
	Canvas::RebuildAll();
	uiCamera->Render();
	uiCamera->target = nullptr;
	hideRootOtherGUIs->SetActive(true);

	matTextureViz->Set(Property("_MainTex"), rt);
	debugRawImage->SetTexture(rt);
}

void FontBaker::clean() {
	if (!Alive(rt)) return;
	if (Alive(debugRawImage)) debugRawImage->SetTexture(nullptr);
	DestroyNow(*rt);
}
