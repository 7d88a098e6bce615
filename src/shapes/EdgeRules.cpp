// Selects the edges of a finished mesh that are drawn as glowing lines.
#include <algorithm>
#include <set>

#include "math/MathHelpers.h"
#include "math/collision/PointsAndLines.h"
#include "shapes/ShapeMesher.h"

using RimLoopMode = EdgeRuleSetting::RimLoopMode;

namespace {
// Collects each edge once, whatever its direction.
class EdgeList {
public:
	explicit EdgeList(const SuperMeshData& mesh) : mesh_(mesh) {}

	void Add(int from, int to) {
		// Edges 2-7 and 7-2 share the key (2, 7), so the second is dropped and the points keep the
		// first one's direction.
		if (!known_.emplace(std::min(from, to), std::max(from, to)).second) return;
		edges.push_back(mesh_.At(from));
		edges.push_back(mesh_.At(to));
	}
	void AddOutline(const SuperFace& face) {
		const std::vector<int> outline = mesh_.OutlineOf(face);
		// The modulo closes the loop from the last vertex to the first.
		for (size_t i = 0; i < outline.size(); i++) Add(outline[i], outline[(i + 1) % outline.size()]);
	}

	// Two entries per edge, start and end.
	std::vector<Vec3> edges;

private:
	const SuperMeshData& mesh_;
	std::set<std::pair<int, int>> known_;
};

bool IsPicked(const SuperFace& face, const EdgeRuleSetting& rule) {
	switch (rule.loopMode) {
	case RimLoopMode::AllEdges: return true;
	case RimLoopMode::FaceOutline: return face.kind == SuperFace::Kind::FrontFace;
	case RimLoopMode::ExtrudeLoopBorders:
		return face.region == SuperFace::Region::Extrusion && face.ExtrusionLoopID == rule.nthBorder;
	case RimLoopMode::ExtrudeSegmentBorders: // faces without a segment id count as segment 0
		return face.VertexCount() > 0 && MathHelpers::IsNth(face.ExtrusionSegmentID, rule.nthBorder, rule.offset);
	default: return false;
	}
}
} // namespace

std::vector<Vec3> PickEdges(const SuperMeshData& mesh, const std::vector<EdgeRuleSetting>& rules) {
	// One list serves all rules, so an edge picked by two of them is returned once.
	EdgeList picked(mesh);
	for (const EdgeRuleSetting& rule : rules)
		for (const SuperFace& face : mesh.faces) {
			if (face.kind == SuperFace::Kind::Removed || !IsPicked(face, rule)) continue;
			switch (rule.loopMode) {
			// Only one side of a face is taken, here 0 to 3 and below 0 to 1, so the order in
			// which a quad's vertices were added decides which lines appear.
			case RimLoopMode::ExtrudeLoopBorders: picked.Add(face.vertices[0], face.vertices[3]); break;
			case RimLoopMode::ExtrudeSegmentBorders: picked.Add(face.vertices[0], face.vertices[1]); break;
			default: picked.AddOutline(face);
			}
		}
	return std::move(picked.edges);
}

void MeasureDistanceToEdges(SuperMeshData& mesh, const std::vector<Vec3>& edges) {
	constexpr float FAR = 5;
	for (SuperVertex& vertex : mesh.Verts) {
		float nearest = FAR;
		for (size_t i = 0; i + 1 < edges.size(); i += 2)
			nearest = std::min(nearest,
							   PointsAndLines::CalcClosestDistance2Line4Point(vertex.Position, edges[i], edges[i + 1]));
		// Falls from 1 on an edge to 0 at 5 units: a distance of 2 gives 0.6. Without edges every
		// vertex gets 0. The value replaces whatever was stored in this field before.
		vertex.DistanceToEdge = 1 - nearest / FAR;
	}
}
