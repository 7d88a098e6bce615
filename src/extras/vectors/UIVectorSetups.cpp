#include "extras/vectors/UIVectorSetups.h"

#include "engine/objects/Describe.h"
#include "mesh/MeshData.h"

#include <map>

DESCRIBE(UIVectorSetups,
		 (vectorCorners, vectorCornersWide, vectorDistantWalls, vectorSideRails, vectorStripes, vectorStripesWider,
		  vectorSquare, vectorCircle, vectorPellucor, vectorLogo),
		 ())

namespace {
struct VectorTable : std::map<std::string, UIVectorSetups::UIVectorSetup, std::less<>> {};

struct RegularPolygon {
	const char* name;
	int segments;
	float startDegrees; // clockwise from the top
};
constexpr RegularPolygon POLYGONS[] = {
	{"line", 2, 0},    {"lineB", 2, 90},       {"triangle", 3, 0},    {"triangleB", 3, 180}, {"square", 4, 45},
	{"squareB", 4, 0}, {"pentagon", 5, 0},     {"pentagonB", 5, 180}, {"hexagon", 6, 0},     {"hexagonB", 6, 90},
	{"octagon", 8, 0}, {"octagonB", 8, 22.5f}, {"circleLow", 16, 0},  {"circleMed", 32, 0},  {"circlehi", 64, 0}};

void addMesh(const char* name, const Ref<MeshFilter>& source) {
	if (!Alive(source) || !Alive(source->mesh)) return;
	MeshData data;
	data.init(source->mesh.Get());
	PerApp<VectorTable>()[name] = {EdgeMesh::NewEdgeMesh(&data)};
}

// The polygon is inscribed in the unit circle. With two points it is an open line.
void createCircle(const RegularPolygon& polygon) {
	const auto point = [&](int i) {
		const float degrees = polygon.startDegrees + 360.0f * float(i % polygon.segments) / float(polygon.segments);
		return Vec2{Sin(degrees * DEG_TO_RAD), Cos(degrees * DEG_TO_RAD)};
	};
	std::vector<Vec2> rim;
	const int edgeCount = polygon.segments > 2 ? polygon.segments : 1;
	for (int i = 0; i < edgeCount; i++) rim.insert(rim.end(), {point(i), point(i + 1)});
	const CountedRef<EdgeMesh> outline = EdgeMesh::NewEdgeMesh();
	outline->init(rim);
	PerApp<VectorTable>()[polygon.name] = {outline};
}
} // namespace

void UIVectorSetups::initSingleton() {
	if (!PerApp<VectorTable>().empty()) return;
	// A later entry replaces an earlier one of the same name.
	addMesh("corners", vectorSideRails);
	addMesh("corners", vectorCorners);
	addMesh("cornerswide", vectorCornersWide);
	addMesh("distantwalls", vectorDistantWalls);
	addMesh("stripes", vectorStripes);
	addMesh("stripeswider", vectorStripesWider);
	addMesh("siderails", vectorSideRails);
	addMesh("square", vectorSquare);
	addMesh("circle", vectorCircle);
	addMesh("pellucor", vectorPellucor);
	addMesh("logo", vectorLogo);
	for (const RegularPolygon& polygon : POLYGONS) createCircle(polygon);
}

const UIVectorSetups::UIVectorSetup* UIVectorSetups::GetVector(std::string_view name) {
	instance(); // builds the table if the store hasn't started yet
	const VectorTable& vectors = PerApp<VectorTable>();
	auto found = vectors.find(name);
	if (found == vectors.end()) found = vectors.find("corners");
	return found == vectors.end() ? nullptr : &found->second;
}
