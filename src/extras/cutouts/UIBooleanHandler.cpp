#include "extras/cutouts/UIBooleanHandler.h"

#include "core/helpers/SceneObjects.h"
#include "engine/base/PerApp.h"
#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"
#include "extras/cutouts/UIBooleanManager.h"
#include "extras/geometry2d/Boolean2D.h"
#include "extras/geometry2d/StripGroupTransform.h"

DESCRIBE(UIBooleanHandler, (BooleanGUIScale, booleanRootPanel, myBooleanGroup), (UpdateAnimation))

namespace {
// Shared by all handlers, as graphics are built one at a time.
struct DrillBuffers {
	std::vector<UIVertex> uiVerts;
	Boolean2D::TriangleGroup booleanMesh;
	std::vector<EdgeStripInfo> mergedLoops;
};

void CopyVisibleTriangles(const FastMeshData& mesh, std::vector<UIVertex>& stream) {
	stream.clear();
	for (int first = 0; first < mesh.IndexCount(); first += 3) {
		if (mesh.finalIndices[first] == mesh.finalIndices[first + 1]) continue; // hidden by the cut
		for (int i = first; i < first + 3; i++) {
			const int index = mesh.finalIndices[i];
			stream.push_back(
				{.position = mesh.finalVerts[index], .color = mesh.finalColors[index], .uv0 = mesh.finalUVs[index]});
		}
	}
}
} // namespace

void UIBooleanHandler::init(bool activate) {
	if (activate && !registeredGroup_) {
		registeredGroup_ = myBooleanGroup;
		UIBooleanManager::AddListener(myBooleanGroup, *this);
		reScanComponents();
	} else if (!activate && registeredGroup_) {
		UIBooleanManager::RemListener(*registeredGroup_, *this);
		registeredGroup_.reset();
		PerApp<DrillBuffers>() = {};
	}
	dirtyAllMeshes();
}

void UIBooleanHandler::reScanComponents() {
	if (foundGraphics) return;
	foundGraphics.emplace();
	if (!Alive(booleanRootPanel) || myBooleanGroup == 0) return;
	for (Graphic* graphic : GetComponentsInChildrenOnly<Graphic>(*booleanRootPanel, true))
		if (graphic->booleanGroup == myBooleanGroup) foundGraphics->push_back(graphic);
}

void UIBooleanHandler::dirtyAllMeshes() const {
	if (!foundGraphics) return;
	for (const Ref<Graphic>& graphic : *foundGraphics) graphic->DirtyVertices();
}

void UIBooleanHandler::onMeshGeneration(std::span<StripGroupTransform> loops,
										std::span<const Ref<SceneObject>> loopTransforms, const RectTransform& rect,
										VertexBuilder& builder) const {
	const Mat4 loopSpace = Owner().ToWorld() * Trs({}, {}, Vec3::One * BooleanGUIScale);
	for (size_t i = 0; i < loops.size(); i++) {
		const Mat4 placement = loopSpace * loopTransforms[i]->ToWorld();
		loops[i].UpdateNewMatrices(&placement, &rect.ToWorld());
	}

	auto& [uiVerts, booleanMesh, mergedLoops] = PerApp<DrillBuffers>();
	builder.CopyTriangles(uiVerts);
	booleanMesh.InitFromUIStream(uiVerts);
	if (!booleanMesh.StartDrill(loops, mergedLoops)) return; // no holes is better than wrong ones
	CopyVisibleTriangles(booleanMesh.DrillWith(mergedLoops), uiVerts);
	builder.SetTriangles(uiVerts);
}
