#pragma once

#include "engine/objects/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

struct SpriteCachedData;

// Draws one layer of sprites as a single mesh of quads from one atlas. A pass over it is CheckAndUpdateMeshSize,
// StartFillingData, SetSpriteUV and SetSpritePos for each quad, then FinishUpdateAndApply. Lengths are in texels.
class Sprite2DRenderer : public Component {
	COMPONENT(Sprite2DRenderer, Component)
public:
	static constexpr float TexelsPerEng = 10;
	static constexpr float spriteTexelPerWorldScale = 1 / TexelsPerEng;
	static constexpr int MaxSpritesPerRenderer = 16383; // the most that 16-bit indices can address; not enforced

	bool posDirty = true, uvDirty = true; // what FinishUpdateAndApply uploads

	void Init(const Material& material, const Ref<Texture>& atlas);
	// Makes this a render copy: it has no mesh of its own, and draws that of `cloneFrom` again.
	void InitInstance(Sprite2DRenderer& cloneFrom, const Material& material);
	const Ref<Texture>& AtlasTexture() const { return _atlasTexture; }
	void SetAtlasTexture(const Ref<Texture>& atlas);
	const Ref<Material>& MaterialInstance() const { return materialInstance; }

	// The buffers only grow. True if the quads must be filled again.
	bool CheckAndUpdateMeshSize(int quadCount);
	void StartFillingData();
	// Each writes the next quad. Quads beyond the buffers are dropped.
	void SetSpriteUV(Vec4 rect); // uMin, uMax, vMin, vMax
	void SetSpritePos(const SpriteCachedData& sprite);
	void SetSpritePos(Vec2 center, float halfWidth, float halfHeight);
	void FinishUpdateAndApply(); // collapses the quads that are left over from the previous pass

	// Once per frame for a copy: takes over the quads of `from`, or as a render copy queues its draw.
	void ProcessCopy(const Sprite2DRenderer& from);
	void UpdateOnly(); // uploads positions and UVs, dirty or not

private:
	void OnDestroyed() override;

	void CloneMaterial(const Material& material, const Ref<Texture>& atlas);
	void initMeshFilter();
	void initialFillMesh();

	Ref<Mesh> myMesh;
	std::vector<int> myTriangles;
	std::vector<Vec3> myVertices;
	std::vector<Vec2> myUV;
	int _currentQuadCount = 0, _allocatedQuadCount = 0;
	size_t verticesFillIndex = 0, uvFillIndex = 0, _unfilledVerticesFrom = 0;

	Ref<Material> materialInstance;
	Ref<Texture> _atlasTexture;
	float atlasUScale = 1 / 2048.0f, atlasVScale = 1 / 2048.0f;
	Ref<Sprite2DRenderer> referenceToMaterialReplaceRenderer; // set for a render copy
};
