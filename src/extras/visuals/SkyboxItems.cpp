#include "extras/visuals/SkyboxItems.h"

#include "extras/mesh/LaserSolids.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshPrimitives.h"
#include "palette/TextureGenerator.h"
#include "visuals/catalog/MeshTools.h"
#include "visuals/world/SkyboxCreator.h"

using MeshPrimitives::Edges;

static Ref<SceneObject> AddEdges(MeshData& data, float extraLength, float width, float brightness, float power,
								 ColorSet color) {
	auto mesh = std::make_unique<EngMesh>();
	const Ref<SceneObject> object = MeshTools::CreateEdgeMesh(data,
															  {.lineExtraLength = extraLength,
															   .lineWidth = width,
															   .brightness = brightness,
															   .power = power,
															   .curve = LightningCurve::GlowWide,
															   .color = color,
															   .material = KeshMaterialType::EdgeLaser_Fog2_Vig},
															  *mesh);
	SkyboxCreator::AddLight(std::move(mesh), 1);
	return object;
}

void SkyboxItems::createSphere() {
	MeshData data;
	MeshPrimitives::GetLaserSphere(data, Edges, 50);
	AddEdges(data, 3.4f, 0.2f, 1, 0.15f, ColorSet::Blue)->SetParent(&SkyboxCreator::rootSkyboxCamParented(), false);
}

void SkyboxItems::createRing() {
	MeshData data;
	MeshPrimitives::GetLaserRing(data, Edges, 50, 5);
	AddEdges(data, 3.4f, 0.8f, 1, 1, ColorSet::Metallic)->SetParent(&SkyboxCreator::rootSkyboxCamParented(), false);
}

Ref<SceneObject> SkyboxItems::createCylinder() {
	MeshData data;
	MeshPrimitives::GetLaserCylinder(data, Edges, 50, 50);
	return AddEdges(data, 3.4f, 0.8f, 1, 1, ColorSet::Metallic);
}

void SkyboxItems::createDebugWorldBox() {
	MeshData data;
	MeshPrimitives::GetLaserCube(data, Edges, SkyboxCreator::WrappingWorldSize());
	AddEdges(data, 2.5f, 0.3f, 1, 0.3f, ColorSet::Gray)->SetParent(&SkyboxCreator::rootRollingSkybox(), false);
}

void SkyboxItems::createGroundPyramids() {
	constexpr float size = SkyboxCreator::WrappingWorldSize() / 20;
	constexpr float solidPower = 0.5f;
	MeshData data;
	MeshPrimitives::GetPyramid(data, MeshPrimitives::Skybox_Items, size, 2 * size, false);
	const Ref<SceneObject> first = AddEdges(data, 0.4f * size, 17, 0.3f, 1, ColorSet::Metallic);
	KeshMaterialSetups::GetMaterialRef(KeshMaterialType::SkyboxItem)->SetFlags(AutoUpdateFlags::Fog_2);
	auto solid = std::make_unique<EngMesh>();
	solid->Init(SceneObject::New("Body", first.Get()),
				KeshMaterialSetups::GetMaterialRef(KeshMaterialType::SkyboxItem));
	solid->SetFrom(&data, MeshHelper::I_V_UV | MeshHelper::Bounds);
	solid->TrySetValue(KeshMaterial::Property_RimTexture,
					   TextureGenerator::GetTextureByColor4Type(ColorSet::Aqua, GlowCurve::Grid));
	SkyboxCreator::AddLight(std::move(solid), solidPower);

	struct Row {
		Vec2 start, step; // in grid cells, each as wide as a pyramid
	};
	constexpr Row ROWS[] = {{{-2, 2}, {0, 3}},   {{2, 2}, {0, 3}}, {{-2, -2}, {0, -3}}, {{2, -2}, {0, -3}},
							{{2, -2}, {3, 0}},   {{2, 2}, {3, 0}}, {{-2, -2}, {-3, 0}}, {{-2, 2}, {-3, 0}},
							{{-3, 10}, {-3, 0}}, {{3, 10}, {3, 0}}};
	for (const Row& row : ROWS)
		for (float k = 0; k < 3; ++k) {
			const Vec2 cell = row.start + row.step * k;
			const bool isFirst = &row == ROWS && k == 0;
			const Vec3 position{size + 2 * size * cell.x, SkyboxCreator::groundGridLevel(), size + 2 * size * cell.y};
			SkyboxCreator::AddRolling(isFirst ? first : Instantiate(*first), position);
		}
}
