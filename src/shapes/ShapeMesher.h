#pragma once

#include <optional>

#include "geometry2d/EdgeStripInfo.h"
#include "geometry2d/Raycast2D.h"
#include "maths/collision/OOBB_3D_Thin.h"
#include "mesh/FastMeshData.h"
#include "shapes/MesherSettings.h"
#include "shapes/SuperMeshData.h"

// What becomes of the outlines of one shape.
struct ShapeMesh {
	FastMeshData finalMesh{FastMeshData::GetEmpty(0)};
	FastMeshData finalExplosionMesh{FastMeshData::GetEmpty(0)}; // its triangles, free to fly
	OOBB_3D_Thin meshOOBB;
	OOBB_2D_Thin stripOOBB;
	std::vector<Vec3> laserEdges; // lines that glow, two points each
	std::optional<Raycast2D> hackRaycastResult;
};

// Turns clockwise outlines into one mesh. Each becomes a flat front at z = 0 that looks towards -z, a bevel round it,
// and, for bodies, sides that run to +z, a mirrored back, sunken faces and glowing edges.
class ShapeMesher {
public:
	explicit ShapeMesher(const MesherSettings& settings) : settings_(settings) {}

	// The outlines move along when the parts are aligned.
	ShapeMesh CreateSingleMeshFromShapes(std::vector<EdgeStripInfo>& outlines);

private:
	// A closed ring of vertices with neighbouring numbers.
	struct Ring {
		int start = 0, count = 0;
		int operator[](int i) const { return start + i % count; }
	};

	void BuildPart(const EdgeStripInfo& outline);
	void CreateFrontFace(const EdgeStripInfo& outline);
	void CreateBevel(const EdgeStripInfo& outline);
	void Extrude();
	void MirrorToBack();
	void Realign(EdgeStripInfo& outline);
	void StoreForRaycasting(const std::vector<Vec2>& outline);

	const MesherSettings& settings_;
	SuperMeshData mesh_; // of the part that is being built
	Raycast2D flatShape_;
	Ring rim_, end_; // where the sides begin, and where they end
	ShapeMesh result_;
};

// The steps that know only the working mesh.
std::vector<int> ProcessSelection(const SuperMeshData& mesh, const std::vector<SelectionSetting>& rules); // faces
void CutInsets(SuperMeshData& mesh, const MesherSettings& settings);
std::vector<Vec3> PickEdges(const SuperMeshData& mesh, const std::vector<EdgeRuleSetting>& rules);
void MeasureDistanceToEdges(SuperMeshData& mesh, const std::vector<Vec3>& edges);
void AppendFaces(FastMeshData& to, const SuperMeshData& mesh, const MesherSettings& settings);
void CreateExplosionMesh(FastMeshData& to, const FastMeshData& from, float explosionTriangleSize);
