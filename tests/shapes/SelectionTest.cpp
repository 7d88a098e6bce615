#include <gmock/gmock.h>

#include "shapes/ShapeMesher.h"

using Setting = SelectionSetting;
using testing::ElementsAre;
using testing::IsEmpty;

// Quads with the extrusion loops 0, 0, 1, 1, 2, 2, 3, 3 and a triangle between the second and the third.
static SuperMeshData Mesh() {
	SuperMeshData mesh;
	mesh.Verts.resize(4);
	for (int i = 0; i < 8; i++) {
		if (i == 2) mesh.AddTriangle(0, 1, 2, SuperFace::Region::Bevel);
		mesh.AddQuad(0, 1, 2, 3, SuperFace::Region::Extrusion).ExtrusionLoopID = i / 2;
	}
	return mesh;
}

static Setting Faces(int start, int count, bool back = false) {
	Setting rule;
	rule.rangeStart = start;
	rule.rangeCount = count;
	rule.startFromBack = back;
	return rule;
}
static Setting Loops(int start, int count, int everyNth = 1, bool back = false) {
	Setting rule = Faces(start, count, back);
	rule.selectionType = Setting::SelectionType::ExtrusionLoop;
	rule.everyNth = everyNth;
	return rule;
}

TEST(SelectionTest, RulesSelectByIndexAndLoopId) {
	const SuperMeshData mesh = Mesh();
	EXPECT_THAT(ProcessSelection(mesh, {Faces(0, 1)}), ElementsAre(0));
	EXPECT_THAT(ProcessSelection(mesh, {Faces(1, 2)}), ElementsAre(1, 3)) << "the triangle is no quad";
	EXPECT_THAT(ProcessSelection(mesh, {Faces(0, 2, true)}), ElementsAre(7, 8));
	EXPECT_THAT(ProcessSelection(mesh, {Faces(20, 3)}), IsEmpty());
	EXPECT_THAT(ProcessSelection(mesh, {Loops(1, 3, 2)}), ElementsAre(3, 4, 7, 8));
	EXPECT_THAT(ProcessSelection(mesh, {Loops(0, 2, 1, true)}), ElementsAre(7, 8, 5, 6));
}

TEST(SelectionTest, RulesAddSubtractAndIntersect) {
	const SuperMeshData mesh = Mesh();
	Setting all = Faces(0, 100), less = Loops(1, 2), child = Loops(3, 1);
	less.mergeMode = Setting::MergeMode::Sub;
	EXPECT_THAT(ProcessSelection(mesh, {all, less}), testing::UnorderedElementsAre(0, 1, 7, 8));
	less.mergeMode = Setting::MergeMode::And;
	EXPECT_THAT(ProcessSelection(mesh, {all, less}), testing::UnorderedElementsAre(3, 4, 5, 6));
	child.childMode = true; // merged into the second group before that is combined with the first
	EXPECT_THAT(ProcessSelection(mesh, {all, less, child}), testing::UnorderedElementsAre(3, 4, 5, 6, 7, 8));
	less.imDebugMode = Setting::DebugMode::Muted;
	EXPECT_EQ(ProcessSelection(mesh, {all, less, child}).size(), 8u);
	child.imDebugMode = Setting::DebugMode::Solo;
	EXPECT_THAT(ProcessSelection(mesh, {all, less, child}), ElementsAre(7, 8));
}
