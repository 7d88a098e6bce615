#include "shapes/MeshObjects.h"

#include "engine/render/MeshRenderer.h"
#include "mesh/FastMeshData.h"
#include "mesh/FastMeshUpload.h"

Ref<SceneObject> NewHiddenMeshObject(std::string_view name, const FastMeshData& mesh, float reach,
									 SceneObject* parent) {
	const Ref<SceneObject> object = SceneObject::New(std::string(name), parent);
	const Ref<Mesh> engineMesh = New<Mesh>();
	engineMesh->name = name;
	engineMesh->bounds = {{}, {reach, reach, reach}};
	Upload(mesh, *engineMesh);
	object->Add<MeshFilter>().mesh = engineMesh;
	object->Add<MeshRenderer>().SetEnabled(false);
	return object;
}
