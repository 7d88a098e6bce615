// A mesh on a scene object: its filter, its renderer, and its own clones of a KeshMaterial's materials. Almost all that
// the game generates is drawn by one of these.
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/render/Renderer.h"
#include "mesh/KeshMaterial.h"
#include "mesh/MeshHelper.h"
#include "palette/ZelTexture.h"

class FastMeshData;
class MeshFilter;
class SkinnedRenderer;

class EngMesh {
public:
	enum class RenderType { Static, Skinned };

	EngMesh() = default;
	EngMesh(const EngMesh&) = delete;
	~EngMesh();

	void Init(const Ref<SceneObject>& go, const KeshMaterial* origMat, RenderType rtype = RenderType::Static);
	// Shows a mesh that others own.
	void Init(const Ref<Mesh>& sharedMesh, const Ref<SceneObject>& go, const KeshMaterial* origMat,
			  RenderType rtype = RenderType::Static);
	// Gives the old clones back, unless it is the same material.
	void SetKeshMaterial(const KeshMaterial* origMat, RenderType rtype = RenderType::Static);
	bool IsMaterialDif(const KeshMaterial* mat) const { return mat != origKeshMat_; }

	void SetFrom(const MeshData* data, int flags); // MeshHelper::DataFlags
	void SetFrom(const FastMeshData& fdata, const Bounds& bounds);
	const Ref<Mesh>& UsedMesh() { return mesh2_.GetMesh(); }
	MeshHelper& Helper() { return mesh2_; }

	void SetBones(std::vector<Ref<SceneObject>> bones); // of a skinned one

	// They answer whether that changed anything.
	bool Show() { return SetVisible(true); }
	bool Hide() { return SetVisible(false); }

	// Sets the value in every clone.
	template<class Value> void TrySetValue(const Property& refname, const Value& value) {
		for (const Ref<Material>& material : clonedMaterials_) {
			if (Alive(material)) material->Set(refname, value);
		}
	}
	void TrySetValue(const Property& refname, const ZelTexture& value) { TrySetValue(refname, value.texture); }
	const std::vector<Ref<Material>>& ClonedMaterials() const { return clonedMaterials_; }

	// Gives everything back: clones, an own mesh, the components.
	void Clean();

private:
	void BindMesh(const Ref<Mesh>& mesh);
	void BindMaterials();
	bool SetVisible(bool visible);

	std::vector<Ref<Material>> clonedMaterials_;
	MeshHelper mesh2_;
	const KeshMaterial* origKeshMat_ = nullptr;
	Ref<SceneObject> go_;
	Ref<MeshFilter> filter_;
	Ref<Renderer> renderer_;
	RenderType renderType_ = RenderType::Static;
};
