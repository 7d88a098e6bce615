#include "extras/lines/LineRenderer3D_CPU.h"

#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "palette/LightingUV.h"
#include "palette/TextureGenerator.h"

#include <algorithm>

DESCRIBE(LineRenderer3D_CPU, (laser, screenLineThickness), ())

void LineRenderer3D_CPU::UpdateMeshWithWorldPoints(const Camera& viewer, std::span<const Vec3> worldPoints) {
	EngMesh& mesh = initMesh(TextureGenerator::GetTextureByColor4Type(color, laser));
	if (worldPoints.size() < 2) return;

	screenPoints.clear();
	for (const Vec3 point : worldPoints) screenPoints.push_back(viewer.ToScreen(point));
	line.SetNewPoints(screenPoints, screenLineThickness);
	process(viewer);
	data.bounds = LINE_BOUNDS;
	mesh.SetFrom(&data, MeshHelper::I_V_UV | MeshHelper::Bounds | MeshHelper::UploadMesh);
}

void LineRenderer3D_CPU::process(const Camera& viewer) {
	const size_t quadCount = std::max(maxQuadCount, int(line.segments.size()));
	data.verts.resize(quadCount * 4);
	data.uv1_2.resize(quadCount * 4);
	data.indices.clear();

	int vertexCount = 0;
	const auto addEdgeVertices = [&](const std::array<Vec3, 2>& rightAndLeft) {
		for (int side = 0; side < 2; side++) {
			data.verts[vertexCount] = viewer.FromScreen(rightAndLeft[side]);
			data.uv1_2[vertexCount] = VisualHelpers::CalcLightingUV(float(1 - side));
			vertexCount++;
		}
	};
	for (const LineGenerator3D::SegmentInfo& segment : line.segments) {
		if (!segment.inConnected) addEdgeVertices(segment.GetCornerStartPoints());
		addEdgeVertices(segment.GetCornerEndPoints());
		for (const int offset : {0, 1, 2, 2, 1, 3}) data.indices.push_back(vertexCount - 4 + offset);
	}
	data.indices.resize(quadCount * 6, 0); // unused quads are degenerate
}
