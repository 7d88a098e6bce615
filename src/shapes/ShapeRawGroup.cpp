/*
 * Reduces the sources below a group to one list of outlines. CreateBooleans collects them in
 * hierarchy order and folds them one by one into a running result, then scales, turns, thins and
 * fits each loop. A modifier rewrites what has accumulated so far, while other sources are merged
 * into it, so reordering the children can change the shape. A source that fails is reported and
 * the build goes on.
 */
#include "shapes/ShapeRawGroup.h"

#include "engine/objects/Describe.h"
#include "math/ExtensionsVectors.h"
#include "shapes/ShapeCreator.h"
#include "shapes/ShapeModifier.h"

DESCRIBE(ShapeRawGroup,
		 (falloff, color, imUniqueMaterial, brightness, power, extrudeMode, extrudeGlowSize, extrudeMergeThreshold,
		  fitType, fitArea, finalScale, finalAngle, mergeFinalVertices, mergeVerticesDistance),
		 ())

namespace {
// Active sources, depth first.
void CollectSources(const SceneObject& parent, std::vector<ShapeBase*>& sources) {
	for (const Ref<SceneObject>& child : parent.Children()) {
		// An inactive child hides its whole subtree. A source that is disabled or reserved for
		// other shapes is only left out itself, and the objects below it are still searched.
		if (!child->ActiveInHierarchy()) continue;
		ShapeBase* source = child->Find<ShapeBase>();
		if (source && source->IsEnabled() && !source->imSourceForOtherShapes) sources.push_back(source);
		CollectSources(*child, sources);
	}
}
} // namespace

std::vector<EdgeStripInfo> ShapeRawGroup::CreateBooleans() const {
	std::vector<ShapeBase*> sources;
	CollectSources(Owner(), sources);
	std::vector<EdgeStripInfo> result;
	for (ShapeBase* source : sources) Combine(*source, result);

	const Vec2 position = ExtensionsVectors::ToVector2XY(Owner().LocalPosition());
	for (EdgeStripInfo& loop : result) {
		ShapeCreator::Scale(loop, finalScale, position);
		if (finalAngle != 0) ShapeCreator::Rotate(loop, finalAngle, position);
		// Thinning after the scaling means that the merge distance applies to the scaled outline,
		// though still before the fit.
		if (mergeFinalVertices) MergeNearPoints(loop.points);
		loop.FitToCenteredArea(fitType, fitArea);
	}
	// Validation comes last, since merging and fitting may still change a loop.
	std::erase_if(result, [](const EdgeStripInfo& loop) { return !loop.Validate(); });
	return result;
}

void ShapeRawGroup::Combine(ShapeBase& source, std::vector<EdgeStripInfo>& result) const {
	if (const auto* modifier = dynamic_cast<ShapeModifier*>(&source)) {
		// A modifier with a fault is skipped, which leaves the earlier outlines as they were.
		const std::string fault = modifier->FindFault();
		const Vec3 position = modifier->Owner().LocalPosition();
		if (fault.empty())
			modifier->Evaluate(result, {position.x, position.y});
		else
			ReportShapeFault(*modifier, fault);
		return;
	}
	// Held by value, so the transform into the group's space leaves the source's own outlines
	// alone.
	std::vector<EdgeStripInfo> outlines = source.FullShapeRef();
	const Mat4 toLocal = Owner().ToLocal();
	for (EdgeStripInfo& outline : outlines) ShapeCreator::Transform(outline, toLocal);
	if (!EdgeTools::MergeDualListWithMode(source.blending, result, outlines, result))
		ReportShapeFault(source, "the boolean with the earlier outlines failed");
}

void ShapeRawGroup::MergeNearPoints(std::vector<Vec2>& points) const {
	// Going backwards keeps the indices still to be visited valid after an erase, and the modulo
	// compares the last point with the first. Of a close pair, the point at i goes. At least three
	// points remain. The default limit of 1e-6 is a squared length, so it stands for a distance of
	// 0.001.
	for (int i = int(points.size()) - 1; i >= 0 && points.size() > 3; i--)
		if (SquaredLength(points[i] - points[(i + 1) % points.size()]) < mergeVerticesDistance)
			points.erase(points.begin() + i);
}

void ShapeRawGroup::forceFreeAll() {
	for (ShapeBase* source : Owner().AllBelow<ShapeBase>()) source->clear();
}
