#include "visuals/catalog/MeshTools.h"

#include "mesh/FastMeshData.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/LaserEdgeMesh.h"
#include "palette/TextureGenerator.h"

Ref<SceneObject> MeshTools::CreateEdgeMesh(MeshData& meshData, const EdgeLook& look, EngMesh& outEngMesh) {
	std::vector<Vec3> segments;
	for (const MeshData::EdgeInfo& edge : meshData.CreateUniqueEdgesList()) {
		segments.push_back(meshData.verts[edge.p0]);
		segments.push_back(meshData.verts[edge.p1]);
	}
	const FastMeshData lines = Bake_LaserEdgeMesh::InitFromEdges(segments, look.lineExtraLength);
	Bounds bounds;
	if (lines.VertexCount() > 0) bounds.center = lines.finalVerts[0];
	for (const Vec3 vertex : lines.finalVerts) bounds.Include(vertex);

	const Ref<SceneObject> object = SceneObject::New("Edges");
	outEngMesh.Init(object, KeshMaterialSetups::GetMaterialRef(look.material));
	outEngMesh.SetFrom(lines, bounds);
	const auto lookupTexture = [](ColorSet color, LightningCurve curve) {
		return TextureGenerator::GetTextureByColor4Type(color, curve);
	};
	outEngMesh.TrySetValue(KeshMaterial::Property_LaserTexture, lookupTexture(look.color, look.curve));
	outEngMesh.TrySetValue(KeshMaterial::Property_LaserTexture2,
						   lookupTexture(TextureGenerator::debugGetRandomColor(), LightningCurve::Laser3));
	outEngMesh.TrySetValue(KeshMaterial::Property_LaserWidthPower, look.lineWidth);
	outEngMesh.TrySetValue(KeshMaterial::Property_LightingScale, look.brightness);
	outEngMesh.TrySetValue(KeshMaterial::Property_EffectPower, look.power);
	return object;
}
