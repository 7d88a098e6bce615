// The game's shape files build valid meshes, and a malformed shape neither hangs the game nor breaks other shapes.
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

#include "engine/resources/Resources.h"
#include "shapes/MeshChecks.h"
#include "support/TempFolder.h"
#include "support/TestApp.h"
#include "ui/graphics/GUISetups.h"
#include "ui/hud/HUDSetups.h"
#include "visuals/catalog/MeshCatalog.h"
#include "visuals/catalog/MeshPool.h"

using testing::HasSubstr;

TEST(ShapeFilesTest, EnemiesAndItemsAreValidAndAligned) {
	TestApp app;
	MeshSetups_Enemy::Warmup();
	MeshSetups_Items::Warmup();
	const std::vector<std::string> enemies = MeshSetups_Enemy::instance()->Names();
	const std::vector<std::string> items = MeshSetups_Items::instance()->Names();
	EXPECT_THAT(enemies,
				testing::IsSupersetOf({"practicetetrahedron", "mineb", "turret_towerh", "cannona", "structure_pyramidc",
									   "turret_flatmedium", "flattargetmedium", "structure_pyramidb"}));
	EXPECT_THAT(items, testing::IsSupersetOf(
						   {"credit", "shield", "shieldup2", "octahedron", "arrowdown", "arrowup", "achievements"}));
	for (const auto* names : {&enemies, &items})
		for (const std::string& name : *names) {
			SCOPED_TRACE(name);
			const ShapeCreationInfo* shape = MeshPool::getOrCreateFromStore(name, {});
			ASSERT_TRUE(shape);
			ASSERT_EQ(shape->resultMeshes.size(), 1u) << "only the first mesh is ever shown";
			ASSERT_EQ(shape->explosionMeshes.size(), 1u);
			const FastMeshData mesh = MeshOf(*shape->resultMeshes[0]);
			EXPECT_GT(Volume(mesh), 0);
			const OOBB_3D_Thin& box = shape->origFullOOOBB;
			EXPECT_NEAR(box.Center().x, 0, 0.05f);
			EXPECT_NEAR(box.Center().z, 0, 0.05f);
			const bool isStanding =
				names == &enemies && shape->creationAxis == ShapeCreationInfo::CreationAxis::CenterAxisY;
			EXPECT_NEAR(isStanding ? box.Bot() : box.Center().y, 0, isStanding ? 1e-3f : 0.05f);
			if (names == &items) {
				EXPECT_LE(std::max(box.Width(), box.Height()), 1.7f) << "large ones are too easy to catch";
			}
			EXPECT_EQ(OpenEdges(mesh), 0) << "floats or may tumble, so it is seen from all sides";
			EXPECT_LE(std::max(box.Width(), box.Depth()), 2.7f) << "stands on plates and bars";
			EXPECT_LT(mesh.TriangleCount(), 1500);
		}
}

TEST(ShapeFilesTest, HudAndGuiShapesExist) {
	TestApp app;
	for (const char* name :
		 {"centercross", "lockable", "locked", "poweruptimer2", "dotsmall", "crosshairpulsera", "crosshair1st",
		  "crosshair1sta", "crosshairparticles", "crosshairparticlesa", "crosshairrocket", "crosshairmissile4",
		  "crosshairmissile4b", "crosshairblasta", "crosshairblast"})
		EXPECT_TRUE(HUDSetups::GetOriginal(name)) << name;
	for (const char* name : {"button", "slot", "shieldknob", "meterbox", "gear12", "gear24"}) {
		const GUISetups::OriginalGUIItem* shape = GUISetups::GetOriginal(name);
		ASSERT_TRUE(shape) << name;
		EXPECT_EQ(shape->strips.size(), 1u) << name;
	}
	EXPECT_FALSE(GUISetups::GetOriginal("Button")) << "names are lower-case";
}

TEST(ShapeFilesTest, MalformedShapesAreReportedAndSkipped) {
	const TempFolder folder;
	std::filesystem::create_directories(folder.path / "Pellucor");
	std::filesystem::copy(Resources::Root() + "/Kit", folder.path / "Kit");
	std::ofstream(folder.path / "Pellucor/MeshSetups_Items.object") << R"(MeshSetups_Items Items
	ShapeSetup_Generic line
		+ShapeCollector_SingleMesh
		group g
			raw two subdivision=2
	ShapeSetup_Generic many
		+ShapeCollector_SingleMesh
		group g
			raw a cloneCount=200 cloneType=Linear imSourceForOtherShapes=yes
			mirror b copyFrom=a copyMode=Clone_Linear cloneCount=200 imSourceForOtherShapes=yes
			mirror c copyFrom=b copyMode=Clone_Linear cloneCount=200
	ShapeSetup_Generic flat
		+ShapeCollector_SingleMesh extrusionDistance=1
		group g
			raw a preScale=1,0 fitType=FitCentered fitArea=1000000,1000000
	ShapeSetup_Generic empty
		+ShapeCollector_SingleMesh
	ShapeSetup_Generic bare
	ShapeSetup_Generic dust
		+ShapeCollector_SingleMesh explosionTriangleSize=0.0001
		group g
			raw a
	ShapeSetup_Generic crossed
		+ShapeCollector_SingleMesh extrusionDistance=1
		+SelectionSettings
			.selectionSettings polygonMode=FrontFace
		+InsetSettings
			.insetSettings insetOffset=0.5
		group g
			raw a subdivision=8 squeezeTopBot=-1,1
	ShapeSetup_Generic good
		+ShapeCollector_SingleMesh extrusionDistance=1
		group g
			raw a
			raw broken subdivision=1
)";
	AppSettings settings = TestApp::Quiet();
	settings.assets = folder.path;
	{
		TestApp app(settings);
		app.ExpectError("shape left out");
		app.ExpectError("an outline crosses itself");
		MeshSetups_Items::Warmup();
		const std::pair<const char*, const char*> faults[] = {
			{"line", "subdivision must be from 3 to 1000, not 2"},
			{"many", "too many outlines"},
			{"empty", "it produced no mesh"},
			{"bare", "it has no collector"},
			{"dust", "explosionTriangleSize"},
		};
		for (const auto& [name, message] : faults) {
			const size_t errorsBefore = app.Errors().size();
			EXPECT_FALSE(MeshPool::getOrCreateFromStore(name, {})) << name;
			ASSERT_GT(app.Errors().size(), errorsBefore) << name;
			EXPECT_THAT(app.Errors()[errorsBefore], HasSubstr(message)) << name;
		}
		EXPECT_TRUE(MeshPool::getOrCreateFromStore("crossed", {}));
		EXPECT_THAT(app.Errors().back(), HasSubstr("crosses itself"));
		EXPECT_TRUE(MeshPool::getOrCreateFromStore("good", {}));

		// A degenerate outline is built, but its huge triangles are not split without end.
		const ShapeCreationInfo* flat = MeshPool::getOrCreateFromStore("flat", {});
		ASSERT_TRUE(flat);
		EXPECT_LE(MeshOf(*flat->explosionMeshes[0]).TriangleCount(),
				  MeshOf(*flat->resultMeshes[0]).TriangleCount() * 65536);
		EXPECT_THAT(app.Errors(), testing::Contains(HasSubstr("MeshSetups_Items.object:5 two")));
	}
}
