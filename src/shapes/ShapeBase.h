#pragma once

#include "core/runtime/EngBehavior.h"
#include "geometry2d/EdgeTools.h"

// A source of outlines below a ShapeRawGroup. They are built on first use and cached until clear().
class ShapeBase : public EngBehavior {
	COMPONENT(ShapeBase, EngBehavior)
public:
	BooleanMode blending = BooleanMode::Merge; // how it combines with the sources before it
	bool imSourceForOtherShapes = false;       // only an input for copy sources, not part of the result

	// In world space. Empty while the source is being built, which ends copy cycles.
	const std::vector<EdgeStripInfo>& FullShapeRef();
	void clear() { shapeList.clear(); }

	// A message that describes invalid field values, or an empty string. An invalid source has no outlines.
	virtual std::string FindFault() const { return {}; }

protected:
	virtual std::vector<EdgeStripInfo> Create() { return {}; } // in local space

private:
	std::vector<EdgeStripInfo> shapeList;
	bool isBuilding_ = false;
};

// The name by which the game looks an object up.
std::string LowerCaseName(const SceneObject& object);

// The file and line that define a part of a shape, for error messages.
std::string ShapeLocation(const SceneObject& object);

// Logs that a part of a shape is left out, and why.
void ReportShapeFault(const Component& part, std::string_view fault);

// An error message if the value is out of range, else an empty string.
std::string FaultOfRange(const char* name, int value, int from, int to);
