#include "shapes/ShapeCollector.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "mesh/LaserEdgeMesh.h"
#include "shapes/MeshObjects.h"
#include "shapes/ShapeBase.h"
#include "shapes/ShapeMesher.h"
#include "shapes/ShapeRawGroup.h"

RECORD(SelectionSetting, childMode, mergeMode, polygonMode, selectionType, rangeStart, rangeCount, startFromBack,
	   everyNth, startMod, area, randomCount, imDebugMode, groupSoloMode, soloMode, muteMode, hereMode)
RECORD(InsetStepValues, extrudeOffset, insetOffset, loopMode)
RECORD(EdgeRuleSetting, loopMode, nthBorder, offset)

DESCRIBE(ShapeCollector, (globalScale, bevelZShift, BevelSubdivision, BevelRoundness), ())
DESCRIBE(ShapeCollector_SingleMesh,
		 (imPrimitive, makeFlippedMirrorSideAlso, uvFrontMode, flipFaceUV, flipBackFace, uvWorldScale, uvBevelMode,
		  flipBevelUV, uvExtrudeMode, flipExtrudeUV, uvInsetMode, flipInsetUV, uvInsetBaseMode, flipInsetBaseUV,
		  extrusionDistance, extrusionCurve, extrusionCurveScale, normalSmoothing, normalFlatness, keepFacesFlat,
		  partPreAlignment, partPreScale, insetEffectScale, explosionTriangleSize, createRaycast2D),
		 ())
DESCRIBE(ShapeCollector_2D, (BakeAntialiasingDistance, killFrontFaceNGON), ())
DESCRIBE(SelectionSettings, (selectionSettings), ())
DESCRIBE(InsetSettings,
		 (insetSettings, alignMode, extrusionValueMode, insetValueMode, ideaSegmentCount, hackInsetScaleAspect,
		  hackZShift),
		 ())
DESCRIBE(EdgeRuleSettings, (edgeRules, aspectOfEnds, baseScale, laserType, color), ())

bool ShapeCollector::CreateRuntime(ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings,
								   SceneObject* rootForMeshes) {
	outInfo = {};
	const std::string fault = FindFault();
	if (!fault.empty()) {
		ReportShapeFault(*this, fault);
		return false;
	}
	for (const Batch& batch : CreateBatches())
		if (batch[0]->Owner().ActiveInHierarchy()) BuildBatch(batch, outInfo, settings, rootForMeshes);
	if (!outInfo.meshOOBBs.empty()) {
		outInfo.origFullOOOBB = outInfo.meshOOBBs[0];
		outInfo.origStripOOOBB = outInfo.stripOOBBs[0];
		for (const OOBB_3D_Thin& box : outInfo.meshOOBBs) outInfo.origFullOOOBB.Update(box);
		for (const OOBB_2D_Thin& box : outInfo.stripOOBBs) outInfo.origStripOOOBB.Update(box);
	}
	return !outInfo.resultMeshes.empty() || !outInfo.fastMeshes.empty();
}

std::vector<ShapeCollector::Batch> ShapeCollector::CreateBatches() const {
	std::vector<Batch> batches;
	for (ShapeRawGroup* group : Owner().AllBelow<ShapeRawGroup>()) {
		const auto sameKey = std::ranges::find_if(batches, [&](const Batch& batch) {
			return !group->imUniqueMaterial && !batch[0]->imUniqueMaterial &&
				   batch[0]->GetIdentifier() == group->GetIdentifier();
		});
		if (sameKey == batches.end())
			batches.push_back({group});
		else
			sameKey->push_back(group);
	}
	return batches;
}

void ShapeCollector::BuildBatch(const Batch& batch, ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings,
								SceneObject* rootForMeshes) const {
	std::vector<EdgeStripInfo> outlines = batch[0]->CreateBooleans();
	const size_t firstGroupCount = outlines.size();
	for (size_t i = 1; i < batch.size(); i++)
		std::ranges::move(batch[i]->CreateBooleans(), std::back_inserter(outlines));
	if (outlines.empty()) return;

	MesherSettings mesherSettings;
	FillSettings(mesherSettings);
	mesherSettings.bevelFinalExpandDistance = batch[0]->extrudeGlowSize * globalScale;
	mesherSettings.vertexMergeThresholdForGlowLoops = batch[0]->extrudeMergeThreshold;
	ShapeMesh mesh = ShapeMesher(mesherSettings).CreateSingleMeshFromShapes(outlines);
	if (!mesh.isWhole)
		Log::Error("an outline crosses itself, which leaves a hole in its face", ShapeLocation(batch[0]->Owner()));

	const std::string name = LowerCaseName(batch[0]->Owner());
	outInfo.resultRefnames.push_back(name);
	outInfo.meshOOBBs.push_back(mesh.meshOOBB);
	outInfo.stripOOBBs.push_back(mesh.stripOOBB);
	if (mesherSettings.solid) {
		const MeshAlignment alignment = mesherSettings.solid->partPreAlignment;
		const bool isStanding =
			HasFlag(alignment, MeshAlignment::ZBottomToUpwards) || HasFlag(alignment, MeshAlignment::YBottomToOrigo);
		outInfo.creationAxis =
			isStanding ? ShapeCreationInfo::CreationAxis::CenterAxisY : ShapeCreationInfo::CreationAxis::CenterAxisZ;
	}
	if (settings.enableShapeData) {
		std::vector<std::vector<Vec2>>& strips = outInfo.stripListOfStripsOfPoints.emplace_back();
		for (size_t i = 0; i < firstGroupCount; i++) strips.push_back(outlines[i].points);
	}
	if (settings.enableSceneObjectEngMesh) {
		const float reach = std::max(Length(mesh.meshOOBB.Min), Length(mesh.meshOOBB.Max));
		outInfo.resultMeshes.push_back(NewHiddenMeshObject(name, mesh.finalMesh, reach, rootForMeshes));
		if (!mesh.laserEdges.empty()) {
			const EdgeRuleValues& edges = *mesherSettings.edges;
			const float extra = edges.baseScale * globalScale * edges.aspectOfEnds;
			NewHiddenMeshObject("laser edges", Bake_LaserEdgeMesh::InitFromEdges(mesh.laserEdges, extra), reach + extra,
								outInfo.resultMeshes.back().Get());
		}
		if (settings.enableExplosionData)
			outInfo.explosionMeshes.push_back(
				NewHiddenMeshObject(name + " in pieces", mesh.finalExplosionMesh, reach * 3, rootForMeshes));
	}
	// The last batch's ray caster wins, while MeshPool shows only the first mesh: a shape that is hit-tested must
	// consist of a single batch.
	outInfo.rayCaster = std::move(mesh.hackRaycastResult);
	if (settings.enableFastMeshData) outInfo.fastMeshes.push_back(std::move(mesh.finalMesh));
}

void ShapeCollector_SingleMesh::FillSettings(MesherSettings& settings) const {
	Super::FillSettings(settings);
	settings.solid = this;
	if (const auto* selection = Owner().Find<SelectionSettings>()) settings.selection = &selection->selectionSettings;
	settings.insets = Owner().Find<InsetSettings>();
	settings.edges = Owner().Find<EdgeRuleSettings>();
}

std::string ShapeCollector_SingleMesh::FindFault() const {
	constexpr float SMALLEST = 0.05f;
	if (explosionTriangleSize > 0 && explosionTriangleSize < SMALLEST)
		return "explosionTriangleSize must be 0 or from 0.05";
	return {};
}

void ShapeCollector_2D::FillSettings(MesherSettings& settings) const {
	Super::FillSettings(settings);
	settings.flat = *this;
}
