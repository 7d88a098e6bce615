// Every way to cut, animate and copy a sprite.
#include "engine/objects/EnumNames.h"
#include "engine/resources/Resources.h"
#include "extras/sprites/SpriteUpdator.h"
#include "pictures/Cells.h"
#include "support/TestImages.h"

#include <cmath>

namespace {
// Regions of the atlas as x, y, width and height in texels. They must not overlap; each strip
// holds four frames of 16 by 16.
constexpr Rect PANEL{0, 0, 32, 32}, ROW_OF_FRAMES{0, 32, 64, 16}, COLUMN_OF_FRAMES{64, 0, 16, 64};

// A rounded frame around a diamond.
Color PanelColor(int x, int y) {
	// Folds the panel into one quadrant around its middle, which lies between texels 15 and 16.
	const Vec2 at{std::abs(x - 15.5f), std::abs(y - 15.5f)};
	// Distance from an inner square that reaches 8 texels from the middle. Texel (0, 0) gives
	// (7.5, 7.5), about 10.6, and is cut off as a corner; the edge texel (0, 15) gives 7.5 and
	// belongs to the frame.
	const float fromCorner = Length(Vec2{std::max(at.x - 8, 0.0f), std::max(at.y - 8, 0.0f)});
	if (fromCorner > 8) return {};
	if (fromCorner > 5) return y > 16 ? Color{0.4f, 1, 0.9f, 1} : Color{0.2f, 0.6f, 0.9f, 1};
	return at.x + at.y < 7 ? Color{1, 0.6f, 0.2f, 1} : Color{0.1f, 0.2f, 0.35f, 1};
}

// A disc that grows from frame to frame.
Color FrameColor(int x, int y, int frame) {
	// The radius runs from 2 to 7.1 for frames 0 to 3, so the largest disc still fits its cell.
	const bool isInside = Length(Vec2{x % 16 - 7.5f, y % 16 - 7.5f}) < 2 + 1.7f * frame;
	return isInside ? Color{1, 0.3f + 0.2f * frame, 0.4f, 1} : Color{};
}

Ref<Texture> Atlas() {
	const Ref<Texture> atlas = MakeTexture(128, 64, [](int x, int y) {
		const Vec2 at{float(x), float(y)};
		if (ROW_OF_FRAMES.Contains(at)) return FrameColor(x, y, x / 16);
		// Counts against y: frame 0 occupies rows 48 to 63 and frame 3 rows 0 to 15.
		if (COLUMN_OF_FRAMES.Contains(at)) return FrameColor(x, y, 3 - y / 16);
		return PANEL.Contains(at) ? PanelColor(x, y) : Color{};
	});
	atlas->SetFilterMode(Texture::Filter::Point);
	return atlas;
}

const PictureSheet sheet("sprites", [](SheetApp& app) {
	const Ref<Texture> atlas = Atlas();
	const Ref<Material> material = Load<Material>("Materials/Sprite");
	Cells cells(app, 4, 3);
	// Shared by all cells: each one draws what usePanel or useFrames stored last, so those calls
	// must come before addCell.
	std::vector<SpriteBase> sprites;
	const auto addCell = [&](std::string_view name,
							 const std::function<void(SpriteUpdator&, SpriteLayer&)>& finish = {}) {
		// Holds finish by reference, so it is only valid while this call runs.
		cells.Add(name, [&](SceneObject& world, Camera& camera) {
			camera.orthographic = true;
			camera.size = camera.PixelHeight() / 60.0f; // three pixels per texel
			camera.background = {0.2f, 0.25f, 0.3f, 1};
			SpriteUpdator& updator = world.Add<SpriteUpdator>();
			SpriteLayer& layer = *updator.CreateLayer("main", 2, *material, atlas, &sprites, LayerUpdateMode::Static);
			if (finish) finish(updator, layer);
		});
	};
	const auto usePanel = [&](SpriteMode mode, Vec2 size) {
		sprites.assign(1, {});
		// The borders of 8 texels match the corner radius, which keeps the round corners out of
		// the stretched or tiled middle.
		sprites[0].SetSprite(New<Sprite>(atlas, PANEL, Vec4{8, 8, 8, 8}));
		sprites[0].SetSize(size);
		sprites[0].cached._spriteMode = mode;
	};
	const auto useFrames = [&](Rect region, AnimationDirection direction) {
		sprites.assign(4, {});
		for (int frame = 0; frame < 4; frame++) {
			sprites[frame].SetSprite(New<Sprite>(atlas, region));
			sprites[frame].SetupAnim(4, direction);
			sprites[frame].SetFrame(frame);
			// Gives -45, -15, 15 and 45, a row centred on zero.
			sprites[frame].SetX(frame * 30.0f - 45);
		}
	};

	// Relies on the modes being numbered without gaps and on Tiled3x3 being the last; a mode added
	// after it would get no cell.
	for (int mode = 0; mode <= int(SpriteMode::Tiled3x3); mode++) {
		usePanel(SpriteMode(mode), {112, 80});
		addCell(NameOf(SpriteMode(mode)));
	}
	useFrames(COLUMN_OF_FRAMES, AnimationDirection::Vertical);
	addCell("vertical frames 0 to 3");
	useFrames(ROW_OF_FRAMES, AnimationDirection::Horizontal);
	addCell("horizontal frames 0 to 3");
	addCell("the whole layer at frame 2", [](SpriteUpdator&, SpriteLayer& layer) {
		layer.SetupAnim(4, AnimationDirection::Horizontal);
		layer.SetFrame(2);
	});

	usePanel(SpriteMode::Splitted3x3, {90, 60});
	addCell("mesh copy, tinted, in front", [&](SpriteUpdator& updator, SpriteLayer&) {
		// Tints a copy, because the other cells draw with the original material.
		const Ref<Material> tinted = material->Copy();
		tinted->Set(Property("_Color"), Color{1, 0.3f, 0.8f, 0.7f});
		updator.CreateMeshCopyLayer("copy", "main", 1, *tinted)->renderer->Owner().SetLocalPosition({2, -1.5f, 0.5f});
	});
	addCell("render copy as a shadow", [](SpriteUpdator& updator, SpriteLayer& layer) {
		const Ref<Material> shadow = Load<Material>("Materials/SpriteShadow");
		updator.CreateRenderCopyLayer(layer, "shadow", "main", 3, *shadow)
			->renderer->Owner()
			.SetLocalPosition({0.6f, -0.6f, 3});
	});
	app.Step();
	app.Save();
});
} // namespace
