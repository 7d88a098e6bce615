#pragma once

#include <optional>

#include "engine/objects/SceneObject.h"
#include "geometry2d/Raycast2D.h"
#include "math/collision/OOBB_3D_Thin.h"
#include "mesh/FastMeshData.h"

// The result of building a shape. The lists have one entry per mesh.
struct ShapeCreationInfo {
	enum class CreationAxis { CenterAxisZ, CenterAxisY }; // Y for objects that stand on a surface

	std::vector<std::string> resultRefnames; // lower-case names of the groups
	std::vector<Ref<SceneObject>> resultMeshes, explosionMeshes;
	std::vector<FastMeshData> fastMeshes;
	std::vector<OOBB_3D_Thin> meshOOBBs;
	std::vector<OOBB_2D_Thin> stripOOBBs;
	std::vector<std::vector<std::vector<Vec2>>> stripListOfStripsOfPoints; // per mesh, the outlines of its first group
	OOBB_3D_Thin origFullOOOBB;
	OOBB_2D_Thin origStripOOOBB;
	CreationAxis creationAxis = CreationAxis::CenterAxisZ;
	std::optional<Raycast2D> rayCaster;

	Vec3 centerOfMass() const { return origFullOOOBB.Center(); }
};

// Which outputs a build produces.
struct ShapeRebuildSettings {
	bool enableSceneObjectEngMesh = false; // a scene object per mesh
	bool enableFastMeshData = false;       // CPU copies of the meshes
	bool enableExplosionData = false;
	bool enableShapeData = false; // the outlines

	static constexpr ShapeRebuildSettings wall3D() { return {true, false, true, true}; }
	static constexpr ShapeRebuildSettings item3D() { return {true, false, true, false}; }
	static constexpr ShapeRebuildSettings fastMeshAndShape() { return {false, true, false, true}; }
	static constexpr ShapeRebuildSettings simple2D() { return {true, false, false, false}; }
};
