#pragma once

#include <optional>

#include "geometry2d/EdgeStripInfo.h"
#include "geometry2d/Raycast2D.h"
#include "math/collision/OOBB_3D_Thin.h"
#include "mesh/FastMeshData.h"
#include "shapes/MesherSettings.h"
#include "shapes/SuperMeshData.h"

// The mesher's output for one set of outlines.
struct ShapeMesh {
	FastMeshData finalMesh{FastMeshData::GetEmpty(0)};
	FastMeshData finalExplosionMesh{FastMeshData::GetEmpty(0)}; // loose triangles
	OOBB_3D_Thin meshOOBB;
	OOBB_2D_Thin stripOOBB;
	std::vector<Vec3> laserEdges; // glowing lines, two points each
	std::optional<Raycast2D> hackRaycastResult;
	bool isWhole = true; // false if an outline crosses itself, which leaves a hole in its face
};

// Turns clockwise outlines into one mesh. Each becomes a front face at z = 0 that faces -z, with a bevel around it.
// Solids also get sides extruded towards +z, a flat or mirrored back, insets and glowing edges.
class ShapeMesher {
public:
	explicit ShapeMesher(const MesherSettings& settings) : settings_(settings) {}

	// Aligning the parts also moves `outlines`.
	ShapeMesh CreateSingleMeshFromShapes(std::vector<EdgeStripInfo>& outlines);

private:
	// A closed ring of consecutive vertices.
	struct Ring {
		int start = 0, count = 0;
		int operator[](int i) const { return start + i % count; }
	};

	void BuildPart(const EdgeStripInfo& outline);
	void CreateFrontFace(const EdgeStripInfo& outline);
	void CreateBevel(const EdgeStripInfo& outline);
	void Extrude();
	void MirrorToBack();
	void CreateFlatBack();
	void Realign(EdgeStripInfo& outline);
	void StoreForRaycasting(const std::vector<Vec2>& outline);
	std::vector<int> TriangulateWidened(const std::vector<Vec2>& outline);

	const MesherSettings& settings_;
	SuperMeshData mesh_; // the part being built
	Raycast2D flatShape_;
	std::vector<int> frontTriangles_;
	Ring firstRing_, lastRing_; // of the extrusion
	std::vector<int> flatBack_; // the triangles that cover the end, if no mirrored front does
	ShapeMesh result_;
};

// The steps that need only the working mesh.
std::vector<int> ProcessSelection(const SuperMeshData& mesh,
								  const std::vector<SelectionSetting>& rules); // face indices
void CutInsets(SuperMeshData& mesh, const MesherSettings& settings);
std::vector<Vec3> PickEdges(const SuperMeshData& mesh, const std::vector<EdgeRuleSetting>& rules);
void MeasureDistanceToEdges(SuperMeshData& mesh, const std::vector<Vec3>& edges);
void AppendFaces(FastMeshData& to, const SuperMeshData& mesh, const MesherSettings& settings);
void CreateExplosionMesh(FastMeshData& to, const FastMeshData& from, float explosionTriangleSize);
