#include "geometry2d/OuterEdgesFinder.h"

#include <cstdint>
#include <unordered_map>
#include <unordered_set>

std::vector<std::vector<int>> OuterEdgeLoops(std::span<const int> triangles) {
	struct Edge {
		int from, to;
		bool taken = false;
		int64_t Key() const { return int64_t(from) << 32 | uint32_t(to); }
	};
	std::vector<Edge> edges;
	std::unordered_set<int64_t> keys;
	for (size_t i = 0; i + 2 < triangles.size(); i += 3)
		for (int k = 0; k < 3; k++) {
			edges.push_back({triangles[i + k], triangles[i + (k + 1) % 3]});
			keys.insert(edges.back().Key());
		}
	std::erase_if(edges, [&](const Edge& edge) { return keys.contains(Edge{edge.to, edge.from}.Key()); });

	std::unordered_multimap<int, int> edgesFrom;
	for (size_t i = edges.size(); i-- > 0;) edgesFrom.emplace(edges[i].from, int(i));
	const auto takeFrom = [&](int vertex) -> Edge* {
		Edge* first = nullptr;
		for (auto [at, end] = edgesFrom.equal_range(vertex); at != end; ++at) {
			Edge& edge = edges[at->second];
			if (!edge.taken && (!first || &edge < first)) first = &edge;
		}
		if (first) first->taken = true;
		return first;
	};

	std::vector<std::vector<int>> loops;
	for (Edge& start : edges) {
		if (start.taken) continue;
		start.taken = true;
		std::vector<int> loop = {start.from};
		for (int at = start.to; at != start.from;) {
			loop.push_back(at);
			const Edge* next = takeFrom(at);
			if (!next) break;
			at = next->to;
		}
		loops.push_back(std::move(loop));
	}
	return loops;
}
