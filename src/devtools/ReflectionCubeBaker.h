#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"
#include "engine/render/CubeMap.h"
#include "engine/render/Material.h"

// Renders one layer of the scene, as seen from this object, into cube maps. It writes no files.
class ReflectionCubeBaker : public EngBehavior {
	COMPONENT(ReflectionCubeBaker, EngBehavior)

public:
	using Direction = CubeMap::FaceMask;

	void Render(int faces); // refreshes these Direction bits of every map in `cubes`
	void smoothCubes();
	// Bakes a new cube map face by face, and sets it as "_Cube" of `update6FacesMat`.
	void render6CamsSave();
	void setupCam(int resolution);

	// Mirror an image that is stored row by row.
	static void flipX(std::span<Color32> colors, int w, int h);
	static void flipY(std::span<Color32> colors, int w, int h);
	// Pulls a lookup direction towards the center of its face, by half a texel of a 64-pixel map.
	static Vec3 fix_cube_lookup(Vec3 v);

	std::string savePath = "Assets/Art/debug/bakedcubes/", saveName = "long_stripes"; // have no effect
	int resolution6Planes = 64;
	std::string mask = "Default"; // the layer to render
	int smoothEdgePixels = 3;
	std::vector<Ref<CubeMap>> cubes;
	Ref<Material> update6FacesMat;
	Ref<Camera> cam; // null = the one on this object, which is added if missing
};
