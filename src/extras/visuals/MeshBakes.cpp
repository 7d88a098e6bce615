#include "extras/visuals/MeshBakes.h"

#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshData.h"

void Bake_AnisotropicMesh::InitNow(const Mesh& original, const Ref<SceneObject>& object, float uvAreaScale,
								   EngMesh& outEngMesh) {
	MeshData data;
	data.init(&original);
	data.CalcFlatNormals();
	data.CalcAreaUVs(0, uvAreaScale);
	data.CalcTangents();
	outEngMesh.Init(object, KeshMaterialSetups::GetMaterialRef(KeshMaterialType::Collectible));
	outEngMesh.SetFrom(&data, MeshHelper::I_V_N_T_UV | MeshHelper::UploadMesh | MeshHelper::MarkUnreadable);
}
