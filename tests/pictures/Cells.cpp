#include "pictures/Cells.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/Text.h"
#include "engine/platform/Screen.h"
#include "engine/render/Graphics.h"
#include "engine/render/Layers.h"

static constexpr float TITLE = 30; // the height of a caption

Cells::Cells(SheetApp& app, int columns, int rows)
	: app_(app), size_{float(Screen::Width()) / columns, float(Screen::Height()) / rows}, columns_(columns) {
	const Ref<SceneObject> viewer = SceneObject::New("sheet");
	Camera& camera = viewer->Add<Camera>();
	camera.orthographic = true;
	camera.cullingMask = Layers::Mask(Layers::Index("UI"));
	camera.background = {0.02f, 0.03f, 0.035f, 1};
	page_ = RectTransform::New("page");
	page_->Add<Canvas>().camera = &camera;
}

void Cells::Add(std::string_view name, const std::function<void(SceneObject& world, Camera& camera)>& build) {
	const Vec2 corner{count_ % columns_ * size_.x, Screen::Height() - (count_ / columns_ + 1) * size_.y};
	count_++;
	const auto place = [&](const Ref<RectTransform>& rect, float bottom, float top) {
		rect->SetAnchors({}, {});
		rect->SetPivot({});
		rect->SetSizeDelta({size_.x - 8, top - bottom});
		rect->SetAnchoredPosition({corner.x + 4, corner.y + bottom});
	};
	const Ref<RectTransform> title = RectTransform::New("title", page_.Get()),
							 frame = RectTransform::New("frame", page_.Get());
	place(title, size_.y - TITLE, size_.y);
	place(frame, 4, size_.y - TITLE);
	Text& label = title->Add<Text>();
	label.SetFontSize(22);
	label.SetText(name);

	const Ref<SceneObject> world = SceneObject::New("world"), viewer = SceneObject::New("viewer", world.Get());
	Camera& camera = viewer->Add<Camera>();
	camera.SetEnabled(false);
	camera.nearPlane = 0.2f;
	camera.background = {5 / 255.0f, 18 / 255.0f, 22 / 255.0f, 1};
	camera.target = New<RenderTexture>(ToInt(size_.x) - 8, ToInt(size_.y - TITLE) - 4, 24);
	build(*world, camera);
	app_.Step();
	if (camera.IsEnabled())
		Graphics::Running()->DrawCameras(); // `build` may have stacked several cameras
	else
		camera.Render();
	frame->Add<RawImage>().texture = camera.target;
	DestroyNow(*world);
}
