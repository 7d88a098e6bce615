// Every body of the catalogues, and the walls in the grids of the levels.
#include <map>

#include "engine/render/Camera.h"
#include "game/tunnel/RenderManager.h"
#include "maths/ZELPrimitives.h"
#include "mesh/KeshMaterialSetups.h"
#include "pictures/Cells.h"
#include "shapes/MeshObjects.h"
#include "ui/graphics/GUISetups.h"
#include "ui/screens/hud/HUDSetups.h"
#include "visuals/MeshCatalogue.h"
#include "visuals/MeshPool.h"
#include "visuals/ParticleExplosionHandler.h"
#include "visuals/TextureGenerator.h"

using Clones = std::vector<std::unique_ptr<ClonedMeshInfo>>;

// Serves the sheets that show one scene of their own; those built from Cells get a camera for each
// cell.
static Camera& AddCamera(Vec3 position, float fieldOfView) {
	const Ref<SceneObject> object = SceneObject::New("camera");
	object->SetPosition(position);
	Camera& camera = object->Add<Camera>();
	camera.fieldOfView = fieldOfView;
	camera.background = RenderManager::WorldColor();
	return camera;
}

// The clone belongs to `clones`, so it goes with the vector. The returned reference survives
// further additions, because the vector moves only pointers.
static ClonedMeshInfo& Show(Clones& clones, std::string_view name, const MeshSettings& settings,
							const VisualSettings& look, Vec3 position, Quat rotation = {}) {
	clones.push_back(MeshPool::GetFromAllMeshes(name, settings, look));
	clones.back()->clonedGO->SetPosition(position);
	clones.back()->clonedGO->SetRotation(rotation);
	return *clones.back();
}

// The materials are updated between two steps, so that the second step draws the frame to be saved
// with their new state.
static void DrawFrame(SheetApp& app, std::string_view part) {
	app.Step();
	RenderManager::UpdateAllMaterials(0);
	app.Step();
	app.Save(part);
}

struct Colours {
	ColorSet body, edges;
};

// Each body close by and turned, as it is met at 8 metres on the ground and on a wall, and from afar.
template<class Catalogue>
static void DrawCatalogue(SheetApp& app, const std::map<std::string, Colours>& colours, std::string_view part) {
	Catalogue::Warmup();
	Cells cells(app, 3, 3);
	// Outside the loop, so that the bodies of all cells live until the picture is saved.
	Clones shown;
	for (const std::string& name : Catalogue::instance()->Names())
		cells.Add(name, [&](SceneObject& world, Camera& camera) {
			camera.fieldOfView = 38;
			const auto found = colours.find(name);
			// A name without an entry still gets a look, metallic with aqua edges, so a new body
			// needs no entry. An entry for a name that the catalogue lacks is never read.
			const Colours colour = found == colours.end() ? Colours{ColorSet::Metallic, ColorSet::Aqua} : found->second;
			const VisualSettings look = VisualSettings::DefaultEnemy(true, colour.body, true, colour.edges);
			const auto show = [&](Vec3 place, Quat turn) {
				ClonedMeshInfo& clone = Show(shown, name, {}, look, {}, turn);
				clone.clonedGO->SetParent(&world, false);
				// `place` is meant for the centre of the body. Its offset from the origin turns
				// with the body, hence `turn` is applied to it. With no turn, a centre of (0, 2,
				// 0) shown at (12, -5, 25) puts the origin at (12, -7, 25).
				clone.clonedGO->SetLocalPosition(place - turn * clone.fullMeshOOBB().Center());
			};
			show({-2.2f, 0, 6.5f}, Euler({-25, 30, 0}));
			show({0.8f, 0, 8}, {});
			show({3.6f, 0, 8}, Euler({-90, 0, 0}));
			show({12, -5, 25}, {});
			RenderManager::UpdateAllMaterials(0);
		});
	app.Step();
	app.Save(part);
}

static const PictureSheet shapes("shapes", [](SheetApp& app) {
	using enum ColorSet;
	DrawCatalogue<MeshSetups_Enemy>(app,
									{{"practicetetrahedron", {Gray, Red}},
									 {"mineb", {Blue, Aqua}},
									 {"cannona", {Metallic, Red}},
									 {"structure_pyramidc", {Purple, Pink}},
									 {"structure_pyramidb", {Metallic, Brown}},
									 {"turret_flatmedium", {Red, Brown}},
									 {"flattargetmedium", {Aqua, Lime}}},
									"enemies");
});
static const PictureSheet items("items", [](SheetApp& app) {
	using enum ColorSet;
	DrawCatalogue<MeshSetups_Items>(app,
									{{"credit", {Aqua, Green}},
									 {"shield", {Blue, Aqua}},
									 {"shieldup2", {Red, Yellow}},
									 {"octahedron", {Yellow, Brown}},
									 {"arrowdown", {Pink, Lime}},
									 {"arrowup", {Pink, Lime}}},
									{});
});

static const PictureSheet walls("walls", [](SheetApp& app) {
	MeshSetups_Walls::Warmup();
	AddCamera({0, 0, -30}, 40);
	Clones clones;
	const VisualSettings look = VisualSettings::DefaultWall(ColorSet::Gray);
	Show(clones, "wall_square", MeshSettings::emptyDim(Vec2{2, 4}), look, {-13, 5, 0}, Euler({0, 30, 0}));
	Show(clones, "wall_square", MeshSettings::emptyDim(Vec2{3, 0.5f}), look, {-13, -1, 0});
	using namespace ZELPrimitives::Helpers;
	const auto sizeOf = [&](const char* name, const MeshSettings& settings) {
		return MeshPool::getOrCreateFromStore(name, settings)->origFullOOOBB.RawSize();
	};
	const MeshSettings hexagon = MeshSettings::emptyDim(Vec2{1.6f, 1.3f});
	const ShapeCreationInfo& built = *MeshPool::getOrCreateFromStore("wall_hexagon", hexagon);
	// Measured on the built wall, so the spacing follows its real outline and not just the
	// settings.
	const Vec3 tile = CalcHexagonSize(built.stripListOfStripsOfPoints[0], 0.1f, sizeOf("wall_hexagon", hexagon));
	for (int x = -1; x <= 1; x++)
		for (int y = -2; y <= 2; y++) {
			const Vec2 place = CalcHexagonPos(tile, {x, y});
			Show(clones, "wall_hexagon", hexagon, look, {place.x - 2, place.y + 5, 0});
		}
	// The halves, teeth and saws that no level asks for yet. Bodies are kept without regard to them, so the sizes differ.
	for (int i = 0; i < 4; i++) {
		// The widths 1.6, 1.62, 1.64 and 1.66 keep the four apart, while the effect alternates
		// between 1 and 2: hexagons for the first pair, circles for the second.
		MeshSettings settings = MeshSettings::emptyDim(Vec2{1.6f + float(i) * 0.02f, 1.5f});
		settings.effectIndex = i % 2 + 1;
		settings.effectAngle = 30;
		Show(clones, i < 2 ? "wall_hexagon" : "wall_circle", settings, look, {17, 9 - float(i) * 4, 0});
	}
	MeshSettings door = MeshSettings::emptyDim(Vec2{6, 6});
	door.holeSizing = {1.8f, 1.3f};
	door.effectAngle = 22.5f;
	for (int i = 0; i < 6; i++) {
		// One row of six, in which the odd ones are turned upside down, as neighbours in a
		// triangle grid are.
		const Vec2 place = CalcTriangleGridPos(sizeOf("wall_triangle_hole", door), 0.2f, {i, 0});
		Show(clones, "wall_triangle_hole", door, look, {place.x - 6, place.y - 9, 0},
			 Euler({0, 0, i % 2 ? 180.0f : 0}));
	}
	DrawFrame(app, {});
});

// The icons at the size that they have before the player, and all shapes of pages.
static Ref<SceneObject> ShowIcon(const Ref<SceneObject>& master, ColorSet color, LightningCurve curve, float brightness,
								 Vec3 place) {
	// A copy, so the master keeps its own place and materials.
	const Ref<SceneObject> icon = Instantiate(*master);
	icon->SetPosition(place);
	MeshRenderer& renderer = *icon->Find<MeshRenderer>();
	std::vector<Ref<Material>> clones;
	// Cloned for each icon, since the texture and brightness set below would otherwise reach
	// everything that shares the HUD material. Only the first clone is changed, so there has to be
	// at least one.
	KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UI_HUD)->CreateCloneMaterials(clones);
	clones[0]->Set(KeshMaterial::Property_LaserTexture, TextureGenerator::GetTextureByColor4Type(color, curve).texture);
	clones[0]->Set(Property("_Brightness"), brightness);
	renderer.materials = clones;
	// A master may be hidden, like those made by NewHiddenMeshObject below, but its icon has to
	// show.
	renderer.SetEnabled(true);
	return icon;
}

static const PictureSheet icons("icons", [](SheetApp& app) {
	AddCamera({0, 0, -2.15f}, 65);
	std::vector<Ref<SceneObject>> shown;
	int i = 0;
	for (const std::string& name : HUDSetups::getListOfAllNames()) {
		const HUDSetups::OriginalHUDItem& item = *HUDSetups::GetOriginal(name);
		// Rows of five, centred on x = 0: item 7 is in column 2 of row 1 and lands at (0, 0).
		const Vec3 place = {float(i % 5) * 0.9f - 1.8f, 0.9f - float(i / 5) * 0.9f, 0};
		shown.push_back(ShowIcon(item.mesh, item.color, item.curve, item.brightness, place));
		if (name == HUDSetups::Name_Countdown) shown.back()->SetLocalScale(Vec3::One * 0.3f); // its largest
		i++;
	}
	DrawFrame(app, "hud");
	// Both pictures use the same scene and camera, so the HUD icons have to go before the next
	// shapes come.
	for (const Ref<SceneObject>& icon : shown) Destroy(*icon);

	i = 0;
	for (const char* name : {"plate", "button", "frame", "meterbox", "line", "slot", "knob", "knobcenter", "gear12",
							 "gear24", "arrow", "dot", "tick", "cross", "pause", "lock"}) {
		const GUISetups::OriginalGUIItem* item = GUISetups::GetOriginal(name);
		// Skipped before `i` is counted up, so a missing name leaves no gap in the grid.
		if (!item) continue;
		const Ref<SceneObject> shape = NewHiddenMeshObject(name, item->mesh, 9, nullptr);
		// Scaled before ShowIcon copies it, as that sets only the position.
		shape->SetLocalScale(Vec3::One * 0.14f);
		ShowIcon(shape, ColorSet::Metallic, LightningCurve::Laser2, 0.7f,
				 {float(i % 5) * 0.8f - 1.6f, 0.9f - float(i / 5) * 0.6f, 0});
		i++;
	}
	DrawFrame(app, "gui");
});

static const PictureSheet burst("burst", [](SheetApp& app) {
	MeshSetups_Enemy::Warmup();
	Cells cells(app, 3, 2);
	for (int i = 0; i < 6; i++)
		cells.Add(std::to_string(i * 20) + " %", [&](SceneObject&, Camera& camera) {
			// All cells share one static handler, so each starts by running out what the last one
			// left; 1 s is more than the 0.66 s that the final cell reaches.
			ParticleExplosionHandler::DoUpdateTick(1); // the one before is over
			const auto tower = MeshPool::GetFromAllMeshes("turret_towerh", {}, {});
			const Ref<SceneObject> body = tower->refExplosionGO();
			ParticleExplosionHandler::CreateExplosion(body, Trs({0, -1.7f, 8}, Quat(), Vec3::One), {0, 2, -0.5f});
			// The label's share of 0.66 s: 60 % is i = 3, or 0.396 s after the burst.
			ParticleExplosionHandler::DoUpdateTick(float(i) * 0.2f * 0.66f);
			camera.fieldOfView = 50;
		});
	app.Step();
	app.Save();
});
