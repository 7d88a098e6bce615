#include "extras/compositing/CompositorTextGrabber.h"

#include "core/helpers/SceneObjects.h"
#include "core/helpers/ZELEng.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"
#include "engine/render/ReadPixels.h"
#include "extras/core/SceneInstance.h"
#include "extras/core/TextureHelpers.h"
#include "extras/ui/ExtensionsGUI.h"
#include "persistence/GameRuntimeSetup.h"

#include <algorithm>
#include <cmath>

DESCRIBE(CompositorTextGrabber, (guiCameraToRender, gridRoot, debugOverrideFontWithoutGame), ())

namespace {
using Instance = SceneInstance<CompositorTextGrabber>;

constexpr Color BLACK{0, 0, 0, 1};
} // namespace

CompositorTextGrabber& CompositorTextGrabber::instanceCreate() {
	if (Instance::Find() == nullptr) ZELEng::Inst("Prefabs/GUI/GUI_TextGrabber");
	return *Instance::Stored();
}

void CompositorTextGrabber::OnWake() { Instance::Stored() = this; }

void CompositorTextGrabber::DestroyIfExists() {
	if (Alive(Instance::Stored())) Instance::Stored()->cleanAll();
}

void CompositorTextGrabber::DestroyImmediate() {
	cleanAll();
	DestroyNow(Owner());
	Instance::Stored() = nullptr;
}

void CompositorTextGrabber::Setup(int screenWidth) {
	guiRenderingWidth = screenWidth;
	cleanAll();
}

void CompositorTextGrabber::SetGridSize(int columns, int height) {
	GridLayoutGroup& grid = *gridRoot;
	grid.columns = std::max(columns, 1);
	const int cellWidth = guiRenderingWidth / grid.columns; // whole pixels
	grid.cellSize = {float(cellWidth), float(height)};
	grid.childAlignment = Text::Alignment::Center;
	grid.startAxis = GridLayoutGroup::Axis::Vertical;
	grid.spacing = {};
}

void CompositorTextGrabber::AddText(std::string_view text, int size) {
	Log::Info("AddText() " + std::string(text));
	Text& label = RectTransform::New("Label", &gridRoot->Owner())->Add<Text>();
	label.raycastTarget = false;
	label.SetAlignment(Text::Alignment::Center);
	const bool usesDebugFont = !GameRuntimeSetup::IsGameInitialized() && Alive(debugOverrideFontWithoutGame);
	label.SetFont(usesDebugFont ? debugOverrideFontWithoutGame : Text::overrideDefaultFont());
	label.SetFontSize(size);
	Log::Error("obsolete, LOCALIZATION disabled");
	label.SetText(text);

	if (grabLabels.empty()) {
		const float height = std::ceil(label.PreferredHeight());
		if (height > std::ceil(gridRoot->cellSize.y)) SetGridSize(gridRoot->columns, ToInt(height));
	}
	grabLabels.push_back(&label);
}

std::vector<Ref<Texture>> CompositorTextGrabber::RenderAndGrab(Int2 extraPixels, int sizeHalving) {
	sizeHalving = std::clamp(sizeHalving, 0, 30);
	const auto half = [](int pixels) { return validateExtraPixels(std::max(pixels, 0)) / 2; };
	const Int2 border{half(extraPixels.x), half(extraPixels.y)};
	RenderFullGUI(sizeHalving);
	std::vector<Ref<Texture>> crops;
	for (const Ref<Text>& label : grabLabels) crops.push_back(crop(calcGrabAreaInPixels(*label, sizeHalving), border));
	guiCameraToRender->target = nullptr;
	cleanAll();
	return crops;
}

void CompositorTextGrabber::RenderFullGUI(int sizeHalving) {
	TextureHelpers::ReAllocate(fullScreenTarget, guiRenderingWidth >> sizeHalving, guiRenderingHeight >> sizeHalving);
	Camera& camera = *guiCameraToRender;
	camera.target = fullScreenTarget;
	camera.clear = Camera::Clear::Color;
	camera.background = BLACK;
	for (const Ref<Text>& label : grabLabels) label->DirtyVertices(); // their glyphs must match the target's resolution
	Canvas::RebuildAll();
	Canvas::RebuildAll(); // if the glyph atlas filled up and started again, the first labels are stale
	camera.Render();
}

Rect CompositorTextGrabber::calcGrabAreaInPixels(const Text& label, int sizeHalving) const {
	const Vec2 screenSize{float(fullScreenTarget->Width()), float(fullScreenTarget->Height())};
	const Vec3 center = ExtensionsGUI::CalcTextCenter(label, *guiCameraToRender, screenSize);
	const Vec2 textSize = Vec2{label.PreferredWidth(), label.PreferredHeight()} / float(1 << sizeHalving);
	const Vec2 reach = textSize / 2 + Vec2{safePixels, safePixels};
	const float left = Clamp(center.x - reach.x, 0, screenSize.x);
	const float right = Clamp(center.x + reach.x, 0, screenSize.x);
	const float bottom = Clamp(center.y - reach.y, 0, screenSize.y);
	const float top = Clamp(center.y + reach.y, 0, screenSize.y);
	return {left, bottom, right - left, top - bottom};
}

Ref<Texture> CompositorTextGrabber::crop(Rect area, Int2 border) const {
	Ref<Texture> texture;
	TextureHelpers::ReAllocateCopy(texture, ToInt(area.w) + 2 * border.x, ToInt(area.h) + 2 * border.y);
	TextureHelpers::SetPixelBlock(*texture, 0, 0, texture->Width(), texture->Height(), BLACK);
	ReadPixels(*fullScreenTarget, area, *texture, border);
	texture->Apply();
	return texture;
}

void CompositorTextGrabber::cleanAll() {
	if (Alive(fullScreenTarget)) Destroy(*fullScreenTarget);
	fullScreenTarget = nullptr;
	grabLabels.clear();
	if (Alive(gridRoot)) DestroyChildren(gridRoot->Owner());
}
