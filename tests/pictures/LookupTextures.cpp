// All lookup textures: a row per curve, in two blocks of twelve color sets. In each texture, brightness rises to the
// right and the profile runs upwards.
#include "engine/render/Camera.h"
#include "mesh/EngMesh.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshData.h"
#include "palette/TextureGenerator.h"
#include "pictures/Pictures.h"

#include <memory>

static const PictureSheet lookupTextures("lookup-textures", [](SheetApp& app) {
	constexpr int ROWS = 29, COLUMNS = 24;
	constexpr float WIDTH = 2.1f; // of a cell
	Camera& camera = SceneObject::New("eye")->Add<Camera>();
	camera.orthographic = true;
	// The size is half of the visible height, so 29 rows of one unit fill the picture. Their 24 *
	// 2.1 = 50.4 units of width fit into the 51.6 that a 16:9 picture shows.
	camera.size = ROWS / 2.0f;
	camera.Owner().SetPosition({COLUMNS * WIDTH / 2, ROWS / 2.0f, -5});

	MeshData quad;
	quad.verts = {{0, 0, 0}, {0, 0.92f, 0}, {WIDTH - 0.1f, 0.92f, 0}, {WIDTH - 0.1f, 0, 0}};
	quad.uv1_2 = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
	quad.indices = {0, 1, 2, 0, 2, 3};
	// Keeps the meshes alive until the picture has been saved.
	std::vector<std::unique_ptr<EngMesh>> shown;
	int row = 0;
	// The argument only tells the enum; its value is not used. The row is counted on from one call
	// to the next.
	const auto add = [&]<class Type>(Type) {
		for (int type = 0; type < int(Type::Last); ++type, ++row) {
			for (int color = 0; color < int(ColorSet::Last); ++color) {
				const Ref<SceneObject> cell = SceneObject::New();
				// Rows run downwards and go on in the second block: row 31 starts at column 31 /
				// 29 * 12 = 12, at height 28 - 2 = 26.
				cell->SetPosition({float(row / ROWS * 12 + color) * WIDTH, float(ROWS - 1 - row % ROWS), 0});
				EngMesh& mesh = *shown.emplace_back(std::make_unique<EngMesh>());
				mesh.Init(cell, KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UI_HUD));
				mesh.SetFrom(&quad, MeshHelper::I_V_UV);
				mesh.TrySetValue(KeshMaterial::Property_LaserTexture,
								 TextureGenerator::GetTextureByColor4Type(ColorSet(color), Type(type)));
			}
		}
	};
	add(RimCurve());
	add(LightningCurve());
	add(GlowCurve());
	add(MathCurve());
	add(BarCurve());
	add(LineCurve());
	app.Step();
	app.Save();
});
