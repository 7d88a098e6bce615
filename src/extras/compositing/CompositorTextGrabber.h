#pragma once

#include "engine/canvas/LayoutGroup.h"
#include "engine/render/Camera.h"

// Turns lines of text into textures. It lays labels out in a grid on an off-screen canvas, renders the canvas once, and
// crops each label out of the image. For each batch, call Setup, SetGridSize, AddText per line, then RenderAndGrab.
class CompositorTextGrabber : public Component {
	COMPONENT(CompositorTextGrabber, Component)
public:
	static CompositorTextGrabber& instanceCreate(); // instantiates its template if the scene has none
	static void DestroyIfExists();                  // drops the labels and the image; the grabber itself stays
	void DestroyImmediate();

	void Setup(int screenWidth);
	void SetGridSize(int columns, int height); // labels fill a column before they start the next
	void AddText(std::string_view text, int size);
	// One texture per label: white on black, enlarged by a black border of `extraPixels` in total, rounded down to even
	// numbers. The resolution is halved `sizeHalving` times. The labels are destroyed.
	std::vector<Ref<Texture>> RenderAndGrab(Int2 extraPixels, int sizeHalving);
	static constexpr int validateExtraPixels(int pixels) { return pixels & ~1; }

private:
	void OnWake() override;
	void OnDestroyed() override { cleanAll(); }

	void RenderFullGUI(int sizeHalving);
	Rect calcGrabAreaInPixels(const Text& label, int sizeHalving) const;
	Ref<Texture> crop(Rect area, Int2 border) const;
	void cleanAll();

	static constexpr int guiRenderingHeight = 1080;
	static constexpr int safePixels = 1;

	Ref<Camera> guiCameraToRender; // the canvas fits itself to this camera's target
	Ref<GridLayoutGroup> gridRoot;
	Ref<Font> debugOverrideFontWithoutGame;
	Ref<RenderTexture> fullScreenTarget;
	int guiRenderingWidth = 1920;
	std::vector<Ref<Text>> grabLabels;
};
