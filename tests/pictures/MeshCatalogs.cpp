// Every mesh of the catalogs, and the walls tiled as the levels tile them.
#include <cmath>
#include <map>

#include "engine/render/Camera.h"
#include "engine/resources/Scenes.h"
#include "game/player/CameraController.h"
#include "game/tunnel/WorldCreator.h"
#include "math/ZELPrimitives.h"
#include "pictures/Cells.h"
#include "support/GameWorld.h"
#include "visuals/catalog/MeshCatalog.h"
#include "visuals/catalog/MeshPool.h"
#include "visuals/effects/ParticleExplosionHandler.h"
#include "visuals/world/RenderManager.h"

using Clones = std::vector<std::unique_ptr<ClonedMeshInfo>>;

// Keeps the new clone in `clones` and returns a reference to it. The vector holds pointers, so the
// reference stays valid while more clones are added, and ends when the vector is cleared or
// destroyed. The callers therefore keep the vector until the picture is saved.
static ClonedMeshInfo& Show(Clones& clones, std::string_view name, const MeshSettings& settings,
							const VisualSettings& look, Vec3 position, Quat rotation = {}) {
	clones.push_back(MeshPool::GetFromAllMeshes(name, settings, look));
	clones.back()->clonedGO->SetPosition(position);
	clones.back()->clonedGO->SetRotation(rotation);
	return *clones.back();
}

// The colors that the levels give a mesh.
static VisualSettings LookOf(std::string_view name) {
	using enum ColorSet;
	struct ColorPair {
		ColorSet main, edges;
	};
	static const std::map<std::string_view, ColorPair> known = {
		{"practicetetrahedron", {Gray, Red}},
		{"mineb", {Blue, Aqua}},
		{"turret_towerh", {Metallic, Aqua}},
		{"structure_pyramidb", {Metallic, Brown}},
	};
	// The first match wins: walls by prefix, then the names of the items, then the table. A name
	// found nowhere gets red with red edges, whereas `mineb` gets blue with aqua ones.
	if (name.starts_with("wall")) return VisualSettings::DefaultWall(Gray);
	if (std::ranges::count(MeshSetups_Items::instance()->Names(), name))
		return VisualSettings::DefaultItem(true, Green, true, Green);
	const auto found = known.find(name);
	const ColorPair colors = found == known.end() ? ColorPair{Red, Red} : found->second;
	return VisualSettings::DefaultEnemy(true, colors.main, true, colors.edges);
}

// Each mesh four times: close up at an angle, from the side and from above at 8 m, and at 25 m.
template<class Catalog> static void DrawCatalog(SheetApp& app, std::string_view part) {
	// LookOf searches the names of the items whichever catalog is drawn, so these are set up even
	// for the enemies.
	MeshSetups_Items::Warmup();
	Catalog::Warmup();
	const std::vector<std::string> names = Catalog::instance()->Names();
	// The smallest square that holds all names: 9 names give a side of 3, while 10 give 3.16,
	// rounded up to 4.
	const int side = ToInt(std::ceil(std::sqrt(names.size())));
	Cells cells(app, side, side);
	Clones shown;
	for (const std::string& name : names)
		cells.Add(name, [&](SceneObject& world, Camera& camera) {
			camera.fieldOfView = 38;
			const auto show = [&](Vec3 position, Quat rotation) {
				ClonedMeshInfo& clone = Show(shown, name, {}, LookOf(name), {}, rotation);
				clone.clonedGO->SetParent(&world, false);
				// Puts the center of the bounding box, not the mesh's origin, at `position`. The
				// rotation swings the center around the origin, so the rotated center is
				// subtracted. Unrotated, a center of (0, 1, 0) shown at (0.8, 0, 8) gives an
				// origin of (0.8, -1, 8).
				clone.clonedGO->SetLocalPosition(position - rotation * clone.fullMeshOOBB().Center());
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

static const PictureSheet shapes("shapes", [](SheetApp& app) { DrawCatalog<MeshSetups_Enemy>(app, {}); });
static const PictureSheet items("items", [](SheetApp& app) { DrawCatalog<MeshSetups_Items>(app, {}); });

namespace {
// Meshes parented to the camera, seen against the moving tunnel.
class InFlight {
public:
	explicit InFlight(SheetApp& app) : app_(app), world_(app) {
		world_.StartArtMode().FlyFor(10);
		MeshSetups_Enemy::Warmup();
		MeshSetups_Items::Warmup();
		MeshSetups_Walls::Warmup();
	}
	void Add(std::string_view name, Vec3 position, Vec3 rotation = {}, const MeshSettings& settings = {}) {
		ClonedMeshInfo& clone = Show(shown_, name, settings, LookOf(name), {});
		clone.clonedGO->SetParent(&Scenes::FindFirst<CameraController>()->ViewCam().Owner(), false);
		clone.clonedGO->SetLocalPosition(position);
		clone.clonedGO->SetLocalRotation(Euler(rotation));
	}
	// Rows at 8, 20 and 50 meters.
	void AddRows(const std::vector<std::string>& names) {
		// The gap grows with the distance, 1.92 m at 8 m and 12 m at 50 m, so the columns line up
		// in the picture. Five names get the factors -2 to 2, which centers the row. Height over
		// distance rises from -0.33 to 0.05 and 0.22, so the far rows show above the near ones. An
		// empty list adds nothing.
		for (const auto& [distance, height] : {std::pair(8.0f, -2.6f), {20.0f, 1.0f}, {50.0f, 11.0f}})
			for (size_t i = 0; i < names.size(); i++)
				Add(names[i], {(float(i) - float(names.size() - 1) / 2) * distance * 0.24f, height, distance},
					{0, 25, 0});
	}
	// Flies on briefly so that the new meshes are drawn, then drops them after the picture, so
	// that the next arrangement starts empty.
	void Save(std::string_view part) {
		world_.FlyFor(0.1f);
		app_.Save(part);
		shown_.clear();
	}

private:
	SheetApp& app_;
	GameWorld world_;
	// Declared after the world, so the clones are destroyed before it.
	Clones shown_;
};
} // namespace

static const PictureSheet flight("flight", [](SheetApp& app) {
	InFlight flight(app);
	flight.AddRows(MeshSetups_Enemy::instance()->Names());
	flight.Save("enemies");
	flight.AddRows(MeshSetups_Items::instance()->Names());
	flight.Save("items");

	// A typical arrangement.
	flight.Add("wall_square", {-6, 0.5f, 20}, {0, 8, 3}, MeshSettings::emptyDim(Vec2{2, 4}));
	flight.Add("wall_square", {5, 4, 30}, {}, MeshSettings::emptyDim(Vec2{5, 0.5f}));
	flight.Add("turret_flatmedium", {3, 4.6f, 30});
	flight.Add("wall_hexagon", {4.5f, -1.5f, 16}, {0, -15, 0}, MeshSettings::emptyDim(Vec2{2.77f, 2.13f}));
	// Shares the position and the sideways turn of the hexagon above, but 0.2 m nearer to the
	// camera.
	flight.Add("structure_pyramidc", {4.5f, -1.5f, 15.8f}, {-90, -15, 0});
	flight.Add("turret_towerh", {-1.5f, -6, 26});
	flight.Add("cannona", {-1.5f, -2.5f, 26}, {0, 15, 0});
	flight.Add("credit", {0.5f, -1, 10}, {0, 30, 0});
	flight.Add("practicetetrahedron", {8, 1, 24}, {20, 60, 0});
	for (int i = 0; i < 3; i++) flight.Add("structure_pyramidb", {-9, -3.0f + 3 * float(i), 34}, {0, 0, -90});
	flight.Save("level");
});

static const PictureSheet walls("walls", [](SheetApp& app) {
	MeshSetups_Walls::Warmup();
	RenderManager::SetWorldColor(WorldCreator::WorldColor());
	Camera& camera = SceneObject::New("camera")->Add<Camera>();
	camera.Owner().SetPosition({0, 0, -32});
	camera.fieldOfView = 40;
	camera.background = WorldCreator::WorldColor();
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
	// The grid follows the outline and size of the mesh as built, not the 1.6 by 1.3 that was
	// asked for.
	const Vec3 tile = CalcHexagonSize(built.stripListOfStripsOfPoints[0], 0.1f, sizeOf("wall_hexagon", hexagon));
	for (int x = -1; x <= 1; x++)
		for (int y = -2; y <= 2; y++) {
			const Vec2 position = CalcHexagonPos(tile, {x, y});
			Show(clones, "wall_hexagon", hexagon, look, {position.x - 2, position.y + 5, 0});
		}
	// Teeth, slice and saw, which no level uses. The cache key ignores them, so each needs a different size.
	for (int i = 0; i < 4; i++) {
		// For i = 3 this gives a width of 1.66, effect 2, a circle and a height of -3. Even the
		// first size, 1.6 by 1.5, differs from the 1.6 by 1.3 of the grid above.
		MeshSettings settings = MeshSettings::emptyDim(Vec2{1.6f + float(i) * 0.02f, 1.5f});
		settings.effectIndex = i % 2 + 1;
		settings.effectAngle = 30;
		Show(clones, i < 2 ? "wall_hexagon" : "wall_circle", settings, look, {17, 9 - float(i) * 4, 0});
	}
	MeshSettings door = MeshSettings::emptyDim(Vec2{6, 6});
	door.holeSizing = {1.8f, 1.3f};
	door.effectAngle = 22.5f;
	for (int i = 0; i < 6; i++) {
		// Neighbors in a row of triangles point in opposite directions, so every second door is
		// turned by 180 degrees.
		const Vec2 position = CalcTriangleGridPos(sizeOf("wall_triangle_hole", door), 0.2f, {i, 0});
		Show(clones, "wall_triangle_hole", door, look, {position.x - 8, position.y - 10, 0},
			 Euler({0, 0, i % 2 ? 180.0f : 0}));
	}
	app.Step();
	// Between the steps, so that the second one draws the frame to be saved with the updated
	// materials.
	RenderManager::UpdateAllMaterials(0);
	app.Step();
	app.Save();
});

static const PictureSheet burst("burst", [](SheetApp& app) {
	MeshSetups_Enemy::Warmup();
	Cells cells(app, 3, 2);
	for (int i = 0; i < 6; i++)
		cells.Add(std::to_string(i * 20) + " %", [&](SceneObject&, Camera& camera) {
			ParticleExplosionHandler::DoUpdateTick(1); // ends the previous explosion
			const auto tower = MeshPool::GetFromAllMeshes("turret_towerh", {}, {});
			const Ref<SceneObject> debris = tower->refExplosionGO();
			ParticleExplosionHandler::CreateExplosion(debris, Trs({0, -1.7f, 8}, Quat(), Vec3::One), {0, 2, -0.5f});
			// Six moments from 0 to 0.66 s: the cell for 40 % has i = 2 and is 0.264 s into its
			// explosion. The tick of 1 above is longer than that whole span.
			ParticleExplosionHandler::DoUpdateTick(float(i) * 0.2f * 0.66f);
			camera.fieldOfView = 50;
		});
	app.Step();
	app.Save();
});
