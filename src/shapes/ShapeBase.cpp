#include "shapes/ShapeBase.h"

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "shapes/ShapeCreator.h"

DESCRIBE(ShapeBase, (blending, imSourceForOtherShapes), ())

const std::vector<EdgeStripInfo>& ShapeBase::FullShapeRef() {
	constexpr size_t MAX_OUTLINES = 500, MAX_POINTS = 20000; // copies of copies grow fast
	if (!shapeList.empty() || isBuilding_) return shapeList;
	std::string fault = FindFault();
	if (fault.empty()) {
		isBuilding_ = true;
		std::vector<EdgeStripInfo> made = Create();
		isBuilding_ = false;
		size_t points = 0;
		for (EdgeStripInfo& outline : made) {
			ShapeCreator::Transform(outline, Owner().ToWorld());
			points += outline.Count();
			if (!outline.Validate()) fault = "an outline has fewer than three corners, or they are no numbers";
		}
		if (made.size() > MAX_OUTLINES || points > MAX_POINTS) fault = "too many outlines or corners";
		if (fault.empty()) shapeList = std::move(made);
	}
	if (!fault.empty()) Log::Error("shape left out: " + fault, Describe());
	return shapeList;
}

std::string FaultOfRange(const char* name, int value, int from, int to) {
	if (value >= from && value <= to) return {};
	return std::string(name) + " must be from " + std::to_string(from) + " to " + std::to_string(to) + ", not " +
	       std::to_string(value);
}
