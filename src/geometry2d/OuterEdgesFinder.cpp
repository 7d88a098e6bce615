#include "geometry2d/OuterEdgesFinder.h"

#include <unordered_map>
#include <unordered_set>

std::vector<std::vector<int>> OuterEdgeLoops(std::span<const int> triangles) {
	struct Side {
		int from, to;
		bool taken = false;
		int64_t Key() const { return int64_t(from) << 32 | uint32_t(to); }
	};
	std::vector<Side> sides;
	std::unordered_set<int64_t> keys;
	for (size_t i = 0; i + 2 < triangles.size(); i += 3)
		for (int k = 0; k < 3; k++) {
			sides.push_back({triangles[i + k], triangles[i + (k + 1) % 3]});
			keys.insert(sides.back().Key());
		}
	std::erase_if(sides, [&](const Side& side) { return keys.contains(Side{side.to, side.from}.Key()); });

	std::unordered_multimap<int, int> sidesFrom;
	for (size_t i = sides.size(); i-- > 0;) sidesFrom.emplace(sides[i].from, int(i));
	const auto takeFrom = [&](int vertex) -> Side* {
		Side* first = nullptr;
		for (auto [at, end] = sidesFrom.equal_range(vertex); at != end; ++at) {
			Side& side = sides[at->second];
			if (!side.taken && (!first || &side < first)) first = &side;
		}
		if (first) first->taken = true;
		return first;
	};

	std::vector<std::vector<int>> loops;
	for (Side& start : sides) {
		if (start.taken) continue;
		start.taken = true;
		std::vector<int> loop = {start.from};
		for (int at = start.to; at != start.from;) {
			loop.push_back(at);
			const Side* next = takeFrom(at);
			if (!next) break;
			at = next->to;
		}
		loops.push_back(std::move(loop));
	}
	return loops;
}

std::vector<EdgeStripInfo> EdgeMeshTools::NewFromMesh(std::span<const Vec3> verts, std::span<const int> triangles) {
	std::vector<EdgeStripInfo> outlines;
	for (const std::vector<int>& loop : OuterEdgeLoops(triangles)) {
		EdgeStripInfo& outline = outlines.emplace_back();
		for (int vertex : loop) outline.points.push_back({verts[vertex].x, verts[vertex].y});
	}
	return outlines;
}
