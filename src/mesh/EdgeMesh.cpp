#include "mesh/EdgeMesh.h"

#include "mesh/MeshData.h"

#include <algorithm>
#include <cmath>

namespace {
struct PreviousRims {
	std::vector<Vec2> points;
};
} // namespace

CountedRef<EdgeMesh> EdgeMesh::NewEdgeMesh() {
	CountedRef<EdgeMesh> outline = Pool().Get();
	outline->RestoreDefaults();
	return outline;
}

CountedRef<EdgeMesh> EdgeMesh::NewEdgeMesh_ClearRims(std::vector<Vec2>& copyFrom) {
	CountedRef<EdgeMesh> outline = NewEdgeMesh();
	outline->rimSet(copyFrom);
	PerApp<PreviousRims>().points = copyFrom;
	copyFrom.clear();
	return outline;
}

const std::vector<Vec2>& EdgeMesh::tempPreviousCreatedRims() { return PerApp<PreviousRims>().points; }

CountedRef<EdgeMesh> EdgeMesh::NewEdgeMesh(const MeshData* from) {
	CountedRef<EdgeMesh> outline = NewEdgeMesh();
	outline->init(from);
	return outline;
}

CountedRef<EdgeMesh> EdgeMesh::NewMerged(const EdgeMesh& e1, const EdgeMesh* e2) {
	std::vector<Vec2> points = e1.rim_;
	if (e2) points.insert(points.end(), e2->rim_.begin(), e2->rim_.end());
	return NewEdgeMesh_ClearRims(points);
}

void EdgeMesh::RestoreDefaults() {
	loopListInitialized_ = false;
	meshAspect = 1;
	min = {-1, -1};
	max = {1, 1};
}

void EdgeMesh::init(std::span<const Vec2> copyFromRims) {
	RestoreDefaults();
	rimSet(copyFromRims);
}

void EdgeMesh::init(const MeshData* data) {
	RestoreDefaults();
	if (data)
		ProcessMesh2EdgeRim(*data);
	else
		rim_.clear();
}

void EdgeMesh::ProcessMesh2EdgeRim(const MeshData& data) {
	constexpr float Flat = 0.001f;
	rim_.clear();
	min = max = {};
	bool isBelow = false;
	for (size_t triangle = 0; triangle + 3 <= data.indices.size(); triangle += 3) {
		for (size_t corner = 0; corner < 3; ++corner) {
			const Vec3 a = data.verts[data.indices[triangle + corner]];
			const Vec3 b = data.verts[data.indices[triangle + (corner + 1) % 3]];
			isBelow |= a.z < -Flat || b.z < -Flat;
			if (std::abs(a.z) >= Flat || std::abs(b.z) >= Flat) continue;
			if (rim_.empty()) min = max = {a.x, a.y};
			min = {std::min({min.x, a.x, b.x}), std::min({min.y, a.y, b.y})};
			max = {std::max({max.x, a.x, b.x}), std::max({max.y, a.y, b.y})};
			rim_.push_back({a.x, a.y});
			rim_.push_back({b.x, b.y});
		}
	}
	if (rim_.empty()) {
		rim_ = {{0, 0}, {1, 1}};
		return;
	}
	const Vec2 size = max - min;
	meshAspect = size.y > 1e-4f ? size.x / size.y : 1;
	// If the mesh extends behind the plane, its outline has the opposite winding.
	if (isBelow)
		for (size_t i = 0; i < rim_.size(); i += 2) std::swap(rim_[i], rim_[i + 1]);
}

std::span<const EdgeMesh::Strip> EdgeMesh::ContinuousStrips() {
	if (!loopListInitialized_) {
		loopListInitialized_ = true;
		Process2Continuous();
	}
	return {strips_.data(), stripCount_};
}

void EdgeMesh::Process2Continuous() {
	struct Segment {
		Vec2 p0, p1;
	};
	std::vector<Segment> left;
	for (size_t i = 0; i + 1 < rim_.size(); i += 2) left.push_back({rim_[i], rim_[i + 1]});

	stripCount_ = 0;
	while (!left.empty()) {
		if (stripCount_ == strips_.size()) strips_.emplace_back();
		Strip& strip = strips_[stripCount_++];
		strip.points = {left.front().p0, left.front().p1};
		left.erase(left.begin());
		const auto joins = [&strip](const Segment& segment) {
			return Near(segment.p0, strip.points.back()) || Near(segment.p1, strip.points.front());
		};
		for (auto next = std::ranges::find_if(left, joins); next != left.end();
			 next = std::ranges::find_if(left, joins)) {
			if (Near(next->p0, strip.points.back()))
				strip.points.push_back(next->p1);
			else
				strip.points.insert(strip.points.begin(), next->p0);
			left.erase(next);
		}
		strip.isLooped = Near(strip.points.front(), strip.points.back());
		if (strip.isLooped) strip.points.pop_back();
	}
}
