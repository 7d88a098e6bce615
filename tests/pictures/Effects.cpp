// Lasers, lens flares, full-screen flashes and the 3D title, in front of the menu's tunnel.
#include "core/helpers/SceneObjects.h"
#include "engine/render/Graphics.h"
#include "game/player/Player.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"
#include "visuals/effects/LogoAnimator.h"
#include "visuals/effects/ScreenEffectAnimator.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/flares/FlareMesh.h"
#include "visuals/lasers/VolumeLaserManager.h"

#include <algorithm>

namespace {

Pixels Screenshot() { return Graphics::Running()->Read(); }
// Converts a point from view space to the world with the camera's present transform. The result
// fits the view only until the camera moves, which is why the ship is stopped first.
Vec3 InView(Vec3 point) { return TransformPoint(Player::GetViewCamTForm()->ToWorld(), point); }

// Turns off the first orthographic camera in the list, the one that draws the pages. There must be
// one, since the search result is used without a check.
void HidePages() { (*std::ranges::find(Camera::All(), true, &Camera::orthographic))->SetEnabled(false); }

// Boots the game and leaves only the 3D view, standing still.
void ShowBackdrop(SheetApp& app) {
	GameWorld(app).FlyFor(3);
	Scenes::FindFirst<LogoAnimator>()->ForceHide();
	HidePages();
	// The ship brakes to zero within a hundredth of a second, and the five frames after it let the
	// view come to rest.
	Player::setSpeedByDuration(0, 0.01f);
	app.Step(5);
}

// One laser to draw, with a factor for each end that is handed on to the laser; 1 is the default.
struct Beam {
	ColorSet color;
	Vec3 from, to; // in view space
	float fromFactor = 1, toFactor = 1;
};

// Takes a laser for each beam, lets three frames pass, and reads the screen. The lasers are
// recycled only after that, and two more frames keep them out of the next picture.
Pixels Draw(SheetApp& app, std::initializer_list<Beam> beams) {
	std::vector<VolumeLaser*> lasers;
	for (const Beam& beam : beams) {
		lasers.push_back(VolumeLaser::GetLaser(beam.color));
		lasers.back()->SetNewCoords(InView(beam.from), InView(beam.to), beam.fromFactor, beam.toFactor);
	}
	app.Step(3);
	const Pixels screen = Screenshot();
	RecycleElements(lasers);
	app.Step(2);
	return screen;
}

// Side-on and oblique; end-on; the player's gun; then three that pass the camera, the last one head-on.
const PictureSheet lasers("lasers", [](SheetApp& app) {
	using enum ColorSet;
	ShowBackdrop(app);
	ContactSheet sheet(3, 2, 3);
	sheet.Add(Draw(app, {{Red, {-10, 5, 15}, {10, 5, 15}},
						 {Aqua, {-8, -2, 10}, {8, 3, 26}},
						 {Lime, {-8, -5, 15}, {8, -5, 15}, 1, 0.3f}}));
	sheet.Add(Draw(
		app, {{Red, {0, 2, 8}, {0, 10, 40}}, {Yellow, {6, 3, 12}, {8, 3, 24}}, {Purple, {-6, -2, 10}, {-6, -2, 30}}}));
	sheet.Add(Draw(app, {{Red, {-2.5f, 1.4f, 2}, {-1.5f, 0.8f, 40}, 1, 0.3f},
						 {Red, {2.5f, 1.4f, 2}, {1.5f, 0.8f, 40}, 1, 0.3f},
						 {Red, {0, -1.4f, 2}, {0, -0.8f, 40}, 1, 0.3f}}));
	// From here on the beams start at z = -5, behind the camera, and end 30 in front of it. The
	// sideways offset shrinks from 0.8 to 0.02, so the last one almost runs through the eye.
	sheet.Add(Draw(app, {{Aqua, {0.8f, -0.4f, -5}, {0.8f, -0.4f, 30}}}));
	sheet.Add(Draw(app, {{Brown, {-0.3f, 0.15f, -5}, {-0.3f, 0.15f, 30}}}));
	sheet.Add(Draw(app, {{Red, {0.02f, 0, -5}, {0.02f, 0, 30}}}));
	app.Save(sheet.Picture());
});

// Moments of a real fight in which many flares are lit.
const PictureSheet fight("flares-in-a-fight", [](SheetApp& app) {
	const GameWorld world(app);
	StageRun run(app, {.level = "level_salderrun", .stage = 9, .pilot = {.shoots = Autopilot::Shoots::WhenHeldByBoss}});
	ContactSheet sheet(3, 3, 3);
	for (int i = 0; i < 9; ++i) {
		// Each row starts at a moment with at least 3 live flares, and its other two pictures wait
		// for 13.
		run.FlyUntil([i] { return FlareManager::LiveCount() >= (i % 3 == 0 ? 3 : 13); });
		run.FlyFor(i % 3 == 0 ? 0.3f : 0);
		sheet.Add(Screenshot());
		// A gap between pictures, as the condition may still hold and the next one would otherwise
		// show the same moment.
		run.FlyFor(0.2f);
	}
	app.Save(sheet.Picture());
});

Pixels DrawGroup(SheetApp& app, std::string_view name, ColorSet color, Vec2 viewport, float brightness, float facing) {
	// The id lives across the three frames, so the later calls update the group that the first one
	// made.
	int id = 0;
	for (int frame = 0; frame < 3; ++frame) {
		const Vec3 position = Player::GetViewCam()->FromViewport({viewport.x, viewport.y, 20});
		FlareGroups::GetIDOrUpdate(id, {std::string(name), 0, color, position, 1, 0, brightness, facing});
		app.Step();
	}
	const Pixels screen = Screenshot();
	// The group is no longer updated, and two frames pass before the next one is drawn.
	app.Step(2);
	return screen;
}

const PictureSheet flares("flares", [](SheetApp& app) {
	ShowBackdrop(app);
	ContactSheet groups(3, 3, 3);
	// The first two rows move the laser flare from near the center towards a corner, upper right
	// and then lower left. The third keeps its place and raises the brightness instead.
	for (const Vec2 at : {Vec2{0.6f, 0.58f}, {0.72f, 0.7f}, {0.9f, 0.85f}})
		groups.Add(DrawGroup(app, FlareGroups::GroupName_NearClipLaser, ColorSet::Aqua, at, 1, 0.99f));
	for (const Vec2 at : {Vec2{0.5f, 0.5f}, {0.4f, 0.42f}, {0.25f, 0.3f}})
		groups.Add(DrawGroup(app, FlareGroups::GroupName_NearClipLaser, ColorSet::Red, at, 1, 1));
	for (const float charge : {0.2f, 0.5f, 1.0f})
		groups.Add(DrawGroup(app, FlareGroups::GroupName_PowerUp, ColorSet::Brown, {0.58f, 0.62f}, charge, 1));
	app.Save(groups.Picture());

	// The sheet has 18 tiles, so the list of mesh names must not be longer than that.
	ContactSheet meshes(6, 3, 6);
	for (const std::string_view name : FlareMesh::warmupFlareMeshNames) {
		int id = 0;
		FlareManager::setupUpdateHelper(id, name, ColorSet::Brown, LightningCurve::Laser3, BrightnessMode::EffectOnly,
										KillMode::Immediate, InView({0, 0, 50}), name == "screenring" ? 0.3f : 0.8f, 0,
										1, {});
		app.Step();
		meshes.Add(Screenshot());
		// Released after the screenshot, so that each tile shows a single mesh.
		FlareManager::ReleaseID(id, true);
	}
	app.Save(meshes.Picture(), "meshes");
});

// A row of frames for each flash.
const PictureSheet flashes("flashes", [](SheetApp& app) {
	constexpr int COLUMNS = 4;
	ShowBackdrop(app);
	ContactSheet sheet(COLUMNS, 4, 4);
	// The number is the count of frames between pictures: with 8, the damage flash is taken 2, 10,
	// 18 and 26 frames after it starts.
	for (const auto& [name, frames] :
		 {std::pair{"EffectDamage", 8}, {"EffectHealth", 7}, {"EffectCharge", 6}, {"EffectShootLeft", 3}}) {
		auto& flash = *FindTransform(*Player::GetViewCamTForm(), name)->Find<ScreenEffectAnimator>();
		flash.centerLocation = {-0.15f, 0.1f};
		flash.Shoot();
		app.Step(2);
		for (int column = 0; column < COLUMNS; ++column) {
			sheet.Add(Screenshot());
			app.Step(frames);
		}
		// Waits for the flash to end, or it would still be seen in the next row.
		app.StepUntil([&] { return !flash.IsPlaying(); });
	}
	app.Save(sheet.Picture());
});

// The title at rest, then its flight in and the sweep of its highlight.
const PictureSheet logo("logo", [](SheetApp& app) {
	GameWorld world(app);
	world.FlyFor(3);
	LogoAnimator& title = *Scenes::FindFirst<LogoAnimator>();
	HidePages();
	// Hiding the title first makes Show play the flight from its beginning.
	title.ForceHide();
	title.Show();
	ContactSheet sheet(3, 3, 3);
	for (int i = 0; i < 9; ++i) {
		// Short gaps cover the flight and longer ones the highlight: pictures at about 0.3 to 1.5
		// seconds, then 2.2, 2.9, 3.6 and 4.3.
		world.FlyFor(i < 5 ? 0.3f : 0.7f);
		sheet.Add(Screenshot());
	}
	// The screen after the last picture, when the title has come to rest.
	app.Save();
	app.Save(sheet.Picture(), "flight");
});

} // namespace
