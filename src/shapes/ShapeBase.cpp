#include "shapes/ShapeBase.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TextFormat.h"
#include "shapes/ShapeCreator.h"

DESCRIBE(ShapeBase, (blending, imSourceForOtherShapes), ())

// A store's file is named after its class and nests like its objects.
std::string ShapeLocation(const SceneObject& object) {
	std::vector<const SceneObject*> ancestry = {&object};
	while (ancestry.back()->Parent()) ancestry.push_back(ancestry.back()->Parent());
	if (ancestry.back()->Components().empty()) return object.name;
	const std::string path = "Pellucor/" + std::string(ancestry.back()->Components()[0]->GetClass().name);
	const std::optional<std::string> text = Resources::ReadFile(Resources::FileOf(path, "object"));
	if (!text) return object.name;
	const std::vector<TextLine> lines = ParseText(path, *text);
	const std::vector<TextLine>* siblings = &lines;
	int number = 0;
	for (size_t i = ancestry.size(); i-- > 0;) {
		const auto line = std::find_if(siblings->begin(), siblings->end(),
									   [&](const TextLine& l) { return l.name == ancestry[i]->name; });
		if (line == siblings->end()) break;
		number = line->number;
		siblings = &line->children;
	}
	return path + ".object:" + std::to_string(number) + " " + object.name;
}

std::string LowerCaseName(const SceneObject& object) {
	std::string name = object.name;
	std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
	return name;
}

void ReportShapeFault(const Component& part, std::string_view fault) {
	Log::Error("shape left out: " + std::string(fault), ShapeLocation(part.Owner()));
}

const std::vector<EdgeStripInfo>& ShapeBase::FullShapeRef() {
	constexpr size_t MAX_OUTLINES = 500, MAX_POINTS = 20000; // nested copies grow exponentially
	if (!shapeList.empty() || isBuilding_) return shapeList;
	std::string fault = FindFault();
	if (fault.empty()) {
		isBuilding_ = true;
		std::vector<EdgeStripInfo> outlines = Create();
		isBuilding_ = false;
		size_t points = 0;
		for (EdgeStripInfo& outline : outlines) {
			ShapeCreator::Transform(outline, Owner().ToWorld());
			points += outline.Count();
			if (!outline.Validate()) fault = "an outline has fewer than three points, or a non-finite one";
		}
		if (outlines.size() > MAX_OUTLINES || points > MAX_POINTS) fault = "too many outlines or points";
		if (fault.empty()) shapeList = std::move(outlines);
	}
	if (!fault.empty()) ReportShapeFault(*this, fault);
	return shapeList;
}

std::string FaultOfRange(const char* name, int value, int from, int to) {
	if (value >= from && value <= to) return {};
	return std::string(name) + " must be from " + std::to_string(from) + " to " + std::to_string(to) + ", not " +
		   std::to_string(value);
}
