// The flat shapes: the HUD icons in front of the view camera, and the UI shapes.
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resources/Scenes.h"
#include "game/player/CameraController.h"
#include "mesh/KeshMaterialSetups.h"
#include "palette/TextureGenerator.h"
#include "pictures/Cells.h"
#include "shapes/MeshObjects.h"
#include "support/GameWorld.h"
#include "ui/graphics/GUISetups.h"
#include "ui/hud/HUDItem.h"
#include "ui/hud/HUDSetups.h"

static SceneObject& ShowFlat(const SceneObject& master, ColorSet color, LightningCurve curve, float brightness,
							 SceneObject& world, Vec3 position) {
	const Ref<SceneObject> icon = Instantiate(master, &world);
	icon->SetLocalPosition(position);
	MeshRenderer& renderer = *icon->Find<MeshRenderer>();
	// The icon gets cloned materials before its texture, color and brightness are set, so icons
	// with different looks don't affect each other or the shared material.
	KeshMaterialSetups::GetMaterialRef(KeshMaterialType::UI_HUD)->CreateCloneMaterials(renderer.materials);
	Material& material = *renderer.materials[0];
	material.Set(KeshMaterial::Property_LaserTexture, TextureGenerator::GetTextureByColor4Type(color, curve).texture);
	material.Set(Property("_Brightness"), brightness);
	// The master may be hidden, as the page shapes are, so its copy is switched on here.
	renderer.SetEnabled(true);
	return *icon;
}

static const PictureSheet icons("icons", [](SheetApp& app) {
	GameWorld world(app);
	world.StartArtMode().FlyFor(10);
	// The icons become children of the view camera's object, so their positions are in view space
	// and they stay in front of the moving ship.
	SceneObject& eye = Scenes::FindFirst<CameraController>()->ViewCam().Owner();
	int i = 0;
	for (const std::string& name : HUDSetups::getListOfAllNames()) {
		const HUDItem& item = *HUDSetups::GetOriginal(name);
		// Five icons to a row, 0.75 apart: number 7 is in column 2 of row 1, at x = 0 and y =
		// 0.05.
		const Vec3 position = {float(i % 5) * 0.75f - 1.5f, 0.8f - float(i / 5) * 0.75f, 2.15f};
		SceneObject& icon = ShowFlat(item.Owner(), item.color, item.curve, item.brightness, eye, position);
		if (name == HUDSetups::Name_Countdown) icon.SetLocalScale(Vec3::One * 0.3f);
		if (name == HUDSetups::Name_LockableTarget) icon.SetLocalScale(Vec3::One * 0.4f);
		i++;
	}
	// Runs the game briefly so that the new icons are drawn before the picture is saved.
	world.FlyFor(0.1f);
	app.Save();
});

static const PictureSheet pageShapes("pageshapes", [](SheetApp& app) {
	// The 16 shapes leave two of the 18 cells empty.
	Cells cells(app, 6, 3);
	for (const char* name : {"plate", "button", "frame", "meterbox", "line", "slot", "shieldknob", "shieldcore",
							 "gear12", "gear24", "arrow", "dot", "tick", "cross", "pause", "lock"})
		cells.Add(name, [&](SceneObject& world, Camera& camera) {
			const Ref<SceneObject> shape = NewHiddenMeshObject(name, GUISetups::GetOriginal(name)->mesh, 9, nullptr);
			// At a distance of 9, a vertical angle of 30 degrees shows about 4.8 units, 2 * 9 *
			// tan(15°), so this pair of numbers sets how large the shapes appear.
			camera.fieldOfView = 30;
			ShowFlat(*shape, ColorSet::Metallic, LightningCurve::Laser2, 0.7f, world, {0, 0, 9});
		});
	app.Step();
	app.Save();
});
