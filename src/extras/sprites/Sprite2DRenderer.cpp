#include "extras/sprites/Sprite2DRenderer.h"

#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/QueuedMeshes.h"
#include "extras/sprites/SpriteBase.h"

DESCRIBE(Sprite2DRenderer, (), ())

namespace {
constexpr int QUAD_VERTICES = 4;
constexpr int QUAD_INDICES[] = {2, 1, 0, 0, 3, 2};

// Writes one quad, counter-clockwise from its lower left corner, and advances `index`.
template<class Vertex> void WriteQuad(std::vector<Vertex>& buffer, size_t& index, Vec2 min, Vec2 max) {
	if (index + QUAD_VERTICES > buffer.size()) return;
	for (Vec2 corner : {min, Vec2{max.x, min.y}, max, Vec2{min.x, max.y}}) buffer[index++] = {corner.x, corner.y};
}
} // namespace

void Sprite2DRenderer::Init(const Material& material, const Ref<Texture>& atlas) {
	CloneMaterial(material, atlas);
	initMeshFilter();
}

void Sprite2DRenderer::InitInstance(Sprite2DRenderer& cloneFrom, const Material& material) {
	CloneMaterial(material, cloneFrom._atlasTexture);
	referenceToMaterialReplaceRenderer = &cloneFrom;
}

void Sprite2DRenderer::CloneMaterial(const Material& material, const Ref<Texture>& atlas) {
	if (Alive(materialInstance)) Destroy(*materialInstance);
	materialInstance = material.Copy();
	materialInstance->Set(Property("_MainTex"), atlas);
	SetAtlasTexture(atlas);
}

void Sprite2DRenderer::SetAtlasTexture(const Ref<Texture>& atlas) {
	_atlasTexture = atlas;
	if (!Alive(atlas)) return;
	atlasUScale = 1.0f / atlas->Width();
	atlasVScale = 1.0f / atlas->Height();
}

void Sprite2DRenderer::initMeshFilter() {
	if (myMesh == nullptr) {
		myMesh = New<Mesh>();
		myMesh->name = Owner().name;
	}
	myMesh->Clear();
	_allocatedQuadCount = 0; // the next pass must give the mesh its triangles again
	FindOrAdd<MeshFilter>(Owner()).mesh = myMesh;
	FindOrAdd<MeshRenderer>(Owner()).materials = {materialInstance};
}

bool Sprite2DRenderer::CheckAndUpdateMeshSize(int quadCount) {
	const int previous = std::exchange(_currentQuadCount, quadCount);
	if (_allocatedQuadCount >= quadCount) return quadCount != previous;

	_allocatedQuadCount = quadCount;
	_unfilledVerticesFrom = size_t(quadCount) * QUAD_VERTICES;
	myVertices.assign(_unfilledVerticesFrom, {});
	myUV.assign(_unfilledVerticesFrom, {});
	myTriangles.clear();
	for (int quad = 0; quad < quadCount; quad++)
		for (int index : QUAD_INDICES) myTriangles.push_back(quad * QUAD_VERTICES + index);
	posDirty = uvDirty = true;
	initialFillMesh();
	return true;
}

void Sprite2DRenderer::initialFillMesh() {
	myMesh->SetPositions(myVertices);
	myMesh->SetUvs(0, myUV);
	myMesh->SetTriangles(myTriangles);
	myMesh->bounds = {.extents = {1000, 1000, 1}}; // wide enough never to be culled
}

void Sprite2DRenderer::StartFillingData() { verticesFillIndex = uvFillIndex = 0; }

void Sprite2DRenderer::SetSpriteUV(Vec4 rect) {
	WriteQuad(myUV, uvFillIndex, {rect.x * atlasUScale, rect.z * atlasVScale},
			  {rect.y * atlasUScale, rect.w * atlasVScale});
}

void Sprite2DRenderer::SetSpritePos(const SpriteCachedData& sprite) {
	SetSpritePos(sprite._position, sprite._sizeHalf.x, sprite._sizeHalf.y);
}

void Sprite2DRenderer::SetSpritePos(Vec2 center, float halfWidth, float halfHeight) {
	const Vec2 middle = center * spriteTexelPerWorldScale;
	const Vec2 half = Vec2{halfWidth, halfHeight} * spriteTexelPerWorldScale;
	WriteQuad(myVertices, verticesFillIndex, middle - half, middle + half);
}

void Sprite2DRenderer::FinishUpdateAndApply() {
	// A pass that wrote only UVs must keep the positions: copies of this layer read them.
	if (posDirty) {
		for (size_t i = verticesFillIndex; i < _unfilledVerticesFrom; i++) myVertices[i] = {};
		_unfilledVerticesFrom = verticesFillIndex;
		myMesh->SetPositions(myVertices);
	}
	if (uvDirty) myMesh->SetUvs(0, myUV);
	posDirty = uvDirty = false;
}

void Sprite2DRenderer::ProcessCopy(const Sprite2DRenderer& from) {
	if (referenceToMaterialReplaceRenderer != nullptr) {
		DrawMeshThisFrame(referenceToMaterialReplaceRenderer->myMesh, Owner().ToWorld(), materialInstance,
						  Owner().layer);
		return;
	}
	myVertices = from.myVertices;
	myUV = from.myUV;
	UpdateOnly();
	myMesh->SetTriangles(from.myTriangles);
	myMesh->bounds = from.myMesh->bounds;
}

void Sprite2DRenderer::UpdateOnly() {
	myMesh->SetPositions(myVertices);
	myMesh->SetUvs(0, myUV);
	posDirty = uvDirty = false;
}

void Sprite2DRenderer::OnDestroyed() {
	if (Alive(myMesh)) Destroy(*myMesh);
	if (Alive(materialInstance)) {
		materialInstance->Set(Property("_MainTex"), Ref<Texture>());
		Destroy(*materialInstance);
	}
	SetAtlasTexture(nullptr);
}
