// The line renderers and the lightning generator.
#include "engine/resources/Resources.h"
#include "extras/lines/LightningGenerator.h"
#include "game/player/Player.h"
#include "pictures/Cells.h"
#include "support/GameWorld.h"

// Fits any renderer that has a material and a color under these member names. The parent may be
// null, as for the lightning below. Widths are left to the caller, because the renderers name them
// differently.
template<class Renderer> static Renderer& NewLine(SceneObject* parent, const char* material, ColorSet color) {
	Renderer& line = SceneObject::New("line", parent)->Add<Renderer>();
	line.lineMaterial = Load<Material>(material);
	line.color = color;
	return line;
}

// A spiral of radius 2.2 around the z axis. Its 200 points run from z = 4.5 to 20.42, and 199 *
// 0.16 = 31.84 radians make about five turns.
static std::vector<Vec3> Helix() {
	std::vector<Vec3> points;
	for (int i = 0; i < 200; i++) points.push_back({2.2f * Sin(i * 0.16f), 2.2f * Cos(i * 0.16f), 4.5f + i * 0.08f});
	return points;
}

// One column for each way of widening a line.
static const PictureSheet lines("lines", [](SheetApp& app) {
	const std::vector<Vec3> shapes[] = {
		{{-3, -1, 4}, {12, 6, 20}},
		{{-4, -2, 5}, {-3, 2, 5}, {-1, 2, 5}, {-1, -1, 5}, {1, -2, 5}, {2, 2, 5}, {2.5f, -2, 5}, {4.5f, 0, 5}},
		Helix()};
	Cells cells(app, 3, 3);
	// Each shape adds three cells, one for each renderer, so nine cells fill the grid.
	for (const std::vector<Vec3>& points : shapes) {
		cells.Add("CPU", [&](SceneObject& world, Camera& camera) {
			auto& line = NewLine<LineRenderer3D_CPU>(&world, "Materials/LineCPU", ColorSet::Brown);
			line.UpdateMeshWithWorldPoints(camera, points);
		});
		cells.Add("GPU, mitered", [&](SceneObject& world, Camera& camera) {
			auto& line = NewLine<LineRenderer3D_GPU>(&world, "Materials/LineGPU", ColorSet::Aqua);
			line.laserWidth = 14;
			line.UpdateMeshWithWorldPoints(camera, points);
		});
		cells.Add("GPU, far points", [&](SceneObject& world, Camera& camera) {
			auto& line = NewLine<LineRenderer3D_GPU_2D>(&world, "Materials/LineGPU_2D", ColorSet::Purple2);
			line.laserWidth = 14;
			line.UpdateMeshWithWorldPoints(camera, points);
		});
	}
	app.Step();
	app.Save();
});

// The arc hangs below the camera and its handles below the arc, so positions are relative to the
// view: {0, 0, 12} lies straight ahead. The caller still has to assign a line renderer.
static LightningGenerator& NewArc(Camera& camera, std::initializer_list<Vec3> handles) {
	LightningGenerator& arc = SceneObject::New("arc", &camera.Owner())->Add<LightningGenerator>();
	arc.camToLookAt = &camera;
	arc.baseSplineSegments = 60;
	for (const Vec3 position : handles) {
		arc.handlePoints.push_back(SceneObject::New("handle", &arc.Owner()));
		arc.handlePoints.back()->SetLocalPosition(position);
	}
	return arc;
}

// Three arcs in the tunnel, one for each renderer. The two on the right are bent by their handles' up axes.
static const PictureSheet lightning("lightning", [](SheetApp& app) {
	GameWorld world(app);
	world.StartArtMode().FlyFor(6);
	// The pointer is dereferenced at once, so the flight has to be started before this line.
	Camera& camera = *Player::GetViewCam();

	LightningGenerator& chain = NewArc(camera, {{-2, -1.4f, 2}, {-2.4f, 0.4f, 4}, {-0.8f, -0.4f, 6}, {-0.6f, 1, 12}});
	chain.lineRendererScreen = &NewLine<LineRenderer3D_CPU>(nullptr, "Materials/LineCPU", ColorSet::Brown);
	chain.lineRendererScreen->screenLineThickness = 220;

	LightningGenerator& bow = NewArc(camera, {{2, -1.4f, 2}, {0, 0, 12}});
	bow.handleOrientationLerp = 1;
	bow.handleStrength = 30;
	// Turning by 150 degrees around z points the up axis of the far handle mostly downwards, to
	// about (-0.5, -0.87), while the near one stays upright. The curve thus leaves and arrives in
	// different directions.
	bow.end().SetLocalRotation(Euler({0, 0, 150}));
	bow.lineRendererScreenGPU = &NewLine<LineRenderer3D_GPU>(nullptr, "Materials/LineGPU", ColorSet::Aqua);
	bow.lineRendererScreenGPU->laserWidth = 10;

	LightningGenerator& wave = NewArc(camera, {{0.2f, -1.4f, 2}, {0.6f, -0.6f, 12}});
	wave.handleOrientationLerp = 1;
	wave.handleStrength = 15;
	// Here both up axes are turned by the same 90 degrees and point sideways.
	wave.start().SetLocalRotation(Euler({0, 0, 90}));
	wave.end().SetLocalRotation(Euler({0, 0, 90}));
	wave.lineRendererScreenGPU2D = &NewLine<LineRenderer3D_GPU_2D>(nullptr, "Materials/LineGPU_2D", ColorSet::Purple2);
	wave.lineRendererScreenGPU2D->laserWidth = 10;

	// The arcs were set up between two frames; this short flight gives them frames in which to
	// appear.
	world.FlyFor(0.1f);
	app.Save();
});
