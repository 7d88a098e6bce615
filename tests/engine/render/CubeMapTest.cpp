#include "engine/render/CubeMap.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ShaderPrograms.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

namespace {
constexpr int SIZE = 16;

struct CubeMapTest : testing::Test {
	static AppSettings Drawing() {
		AppSettings settings = TestApp::Quiet();
		settings.draw = true;
		settings.width = settings.height = 33;
		return settings;
	}

	TestApp app{Drawing()};
	const Ref<CubeMap> cube = New<CubeMap>(SIZE);
	Camera& camera = SceneObject::New()->Add<Camera>();

	// A white triangle in that direction, which faces the origin.
	static MeshRenderer& AddTriangle(Vec3 direction) {
		const Ref<SceneObject> object = SceneObject::New();
		object->SetPosition(Normalized(direction) * 5);
		object->SetRotation(LookRotation(direction));
		const Ref<Mesh> mesh = object->Add<MeshFilter>().mesh = New<Mesh>();
		mesh->SetPositions(std::vector<Vec3>{{-1, -1, 0}, {0, 1, 0}, {1, -1, 0}});
		mesh->SetTriangles(std::vector{0, 1, 2});
		MeshRenderer& renderer = object->Add<MeshRenderer>();
		renderer.materials = {New<Material>()};
		return renderer;
	}
};
} // namespace

TEST_F(CubeMapTest, RenderedFacesAgreeWithLookupsOnTheCpuAndTheGpu) {
	const Ref<Material> mirror = New<Material>();
	mirror->program = LoadShaderProgram("Shaders/DevPreview", "MIRROR");
	mirror->Set(Property("_Cube"), cube);
	for (int face = 0; face < CubeMap::FACES; face++) {
		const Vec3 direction = CubeMap::FaceRotation(face) * Vec3{0.3f, 0.6f, 1}; // off center, so that any flip shows
		MeshRenderer& triangle = AddTriangle(direction);
		cube->RenderFaces(camera);
		EXPECT_EQ(cube->Lookup(direction).r, 1) << face;
		EXPECT_EQ(cube->Lookup(CubeMap::FaceRotation(face) * Vec3{-0.3f, -0.6f, 1}).r, 0) << face;

		// Seen head-on from the opposite side, a mirror reflects that direction.
		DestroyNow(triangle.Owner());
		MeshRenderer& reflector = AddTriangle(-direction);
		reflector.materials = {mirror};
		camera.Owner().SetRotation(LookRotation(-direction));
		app.Step();
		EXPECT_GT(Graphics::Running()->Read().colors[16 * 33 + 16].r, 200) << face;
		DestroyNow(reflector.Owner());
	}
}

TEST_F(CubeMapTest, OnlyTheSelectedFacesAreRenderedAndTheCameraIsRestored) {
	camera.background = {1, 0, 0, 1};
	cube->RenderFaces(camera, CubeMap::West | CubeMap::North);
	for (const Vec3 direction : {-Vec3::Right, Vec3::Forward}) EXPECT_EQ(cube->Lookup(direction).r, 1);
	for (const Vec3 direction : {Vec3::Right, Vec3::Up, -Vec3::Up, -Vec3::Forward})
		EXPECT_EQ(cube->Lookup(direction).r, 0);
	EXPECT_EQ(camera.fieldOfView, 60);
	EXPECT_EQ(camera.target, nullptr);
	EXPECT_TRUE(Same(camera.Owner().Rotation(), Quat()));
}

TEST_F(CubeMapTest, SmoothingClosesEverySeamAndLeavesTheMiddleAlone) {
	for (int face = 0; face < CubeMap::FACES; face++)
		cube->SetFace(face, std::vector<Color32>(SIZE * SIZE, {uint8_t(face * 50), 0, 0, 255}));
	cube->SmoothEdges(3);
	for (int face = 0; face < CubeMap::FACES; face++) {
		const auto red = [&](Vec3 local) { return ToColor32(cube->Lookup(CubeMap::FaceRotation(face) * local)).r; };
		EXPECT_EQ(red({0.6f, -0.6f, 1}), face * 50);
		for (const float along : {-0.97f, 0.05f, 0.8f}) {
			EXPECT_NEAR(red({0.99f, along, 1}), red({1, along, 0.99f}), 1) << face;
			EXPECT_NEAR(red({along, 0.99f, 1}), red({along, 1, 0.99f}), 1) << face;
		}
	}
}
