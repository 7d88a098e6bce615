#include "devtools/ReflectionCubeBaker.h"

#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"
#include "engine/render/Graphics.h"
#include "extras/core/NamedLayers.h"

#include <algorithm>
#include <cmath>

DESCRIBE(ReflectionCubeBaker,
		 (savePath, saveName, resolution6Planes, mask, smoothEdgePixels, cubes, update6FacesMat, cam),
		 (Render, smoothCubes, render6CamsSave))

void ReflectionCubeBaker::setupCam(int resolution) {
	if (!Alive(cam)) cam = &FindOrAdd<Camera>(Owner());
	cam->SetEnabled(false);
	cam->cullingMask = HelperFuncs::LayerMask4Name(mask);
	cam->nearPlane = 0.1f;
	cam->farPlane = 1000;
	cam->fieldOfView = 2 * Atan2(float(resolution), float(resolution) + 0.5f) * RAD_TO_DEG;
	cam->clear = Camera::Clear::Color;
	cam->background = {0, 0, 0, 1};
}

void ReflectionCubeBaker::Render(int faces) {
	for (const Ref<CubeMap>& cube : cubes) {
		setupCam(cube->Width());
		cube->SmoothEdges(smoothEdgePixels);
		cube->RenderFaces(*cam, faces);
	}
}

void ReflectionCubeBaker::smoothCubes() {
	for (const Ref<CubeMap>& cube : cubes) {
		cube->SmoothEdges(smoothEdgePixels);
		cube->Apply();
	}
}

void ReflectionCubeBaker::render6CamsSave() {
	Graphics* graphics = Graphics::Running();
	if (!graphics) return;
	setupCam(resolution6Planes);
	const Ref<CubeMap> cube = New<CubeMap>(resolution6Planes);
	cube->name = "dynCube";
	cam->target = New<RenderTexture>(resolution6Planes, resolution6Planes);
	for (int face = 0; face < CubeMap::FACES; face++) {
		cam->Owner().SetRotation(CubeMap::FaceRotation(face));
		cam->Render();
		Pixels image = graphics->Read(*cam->target);
		flipY(image.colors, image.width, image.height);
		cube->SetFace(face, image.colors);
	}
	cam->target = nullptr;
	cube->SmoothEdges(smoothEdgePixels);
	cube->Apply();
	update6FacesMat->Set(Property("_Cube"), cube);
}

void ReflectionCubeBaker::flipX(std::span<Color32> colors, int w, int h) {
	for (int row = 0; row < h; row++) std::ranges::reverse(colors.subspan(row * w, w));
}

void ReflectionCubeBaker::flipY(std::span<Color32> colors, int w, int h) {
	for (int row = 0; row < h / 2; row++)
		std::ranges::swap_ranges(colors.subspan(row * w, w), colors.subspan((h - 1 - row) * w, w));
}

Vec3 ReflectionCubeBaker::fix_cube_lookup(Vec3 v) {
	const float largest = std::max({std::abs(v.x), std::abs(v.y), std::abs(v.z)});
	for (float* component : {&v.x, &v.y, &v.z})
		if (std::abs(*component) != largest) *component *= 63.0f / 64;
	return v;
}
