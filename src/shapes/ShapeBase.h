#pragma once

#include "core/runtime/EngBehavior.h"
#include "geometry2d/EdgeTools.h"

// A source of outlines below a ShapeRawGroup. They are made when first asked for and kept until cleared.
class ShapeBase : public EngBehavior {
	COMPONENT(ShapeBase, EngBehavior)
public:
	BooleanMode blending = BooleanMode::Merge; // with what the group has so far
	bool imSourceForOtherShapes = false;       // only feeds others that copy it

	// In world space. A source that is asked while it is being made, since it copies itself, has none.
	const std::vector<EdgeStripInfo>& FullShapeRef();
	void clear() { shapeList.clear(); }

	// What is wrong with the fields, as a message for the author; empty when all is well. A source with a fault has no
	// outlines.
	virtual std::string FindFault() const { return {}; }

protected:
	virtual std::vector<EdgeStripInfo> Create() { return {}; } // in the component's own space

private:
	std::vector<EdgeStripInfo> shapeList;
	bool isBuilding_ = false;
};

// The name of an object as the game asks for it.
std::string LowerCaseName(const SceneObject& object);

// Logs what is wrong with a part of a shape, with the line of the file that it comes from.
void ReportShapeFault(const Component& part, std::string_view fault);

// "name must be from..to, not value", or nothing.
std::string FaultOfRange(const char* name, int value, int from, int to);
