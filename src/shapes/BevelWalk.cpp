/*
 * Grows an outline outwards in steps and writes the vertices and faces of its bevel to the mesh. A
 * step aims the corners, walks them the whole remaining distance, looks for the first crossing of
 * neighboring paths and, if there is one, walks only that far. After merging and fanning, the new
 * positions become the start of the next step. Run comes before CreateFinalRing, which joins the
 * vertex each corner last started from to the finished outline.
 */
#include "shapes/BevelWalk.h"

#include <algorithm>

#include "geometry2d/Trigonometry.h"
#include "math/ZELMathf.h"

using namespace PointsAndLines;

BevelWalk::BevelWalk(SuperMeshData& mesh, const MesherSettings& settings, const EdgeStripInfo& outline)
	: mesh_(mesh), settings_(settings), corners_(outline.Count()) {
	for (size_t i = 0; i < corners_.size(); i++) {
		corners_[i].sourceCoord = corners_[i].extrudedCoord = outline.points[i];
		// Corner i refers to mesh vertex i, so the outline's vertices must stand at the start of
		// the mesh, in the same order.
		corners_[i].sourceVertexIndex = int(i);
	}
}

BevelWalk::ExtrudeInfo& BevelWalk::GetAt(int i) { return corners_[ZELMathf::Mod(i, int(corners_.size()))]; }

void BevelWalk::Run() {
	constexpr int MAX_STEPS = 5;
	constexpr float DONE = 0.0001f;
	float stillToGo = settings_.bevelFinalExpandDistance;
	for (int step = 0; step < MAX_STEPS && stillToGo >= DONE; step++) {
		CalcDirections();
		Walk(stillToGo);
		const float current = FindFirstCrossing(stillToGo);
		// Walk starts from sourceCoord, so this replaces the full walk rather than adding to it.
		if (current < stillToGo) Walk(current);
		MergeClosestPoints();
		AddFans(current);
		InvalidateSunkenCorners();
		for (ExtrudeInfo& corner : corners_) {
			corner.sourceCoord = corner.extrudedCoord;
			corner.summedDistance += current;
		}
		stillToGo -= current;
	}
}

void BevelWalk::CalcDirections() {
	const float distance = settings_.bevelFinalExpandDistance;
	for (int i = 0; i < int(corners_.size()); i++) {
		ExtrudeInfo& corner = corners_[i];
		// An invalid corner keeps its last direction for good; nothing resets the flag.
		if (corner.imInvalid) continue;
		const Vec2 before = GetAt(i - 1).extrudedCoord;
		const Vec2 after = GetAt(i + 1).extrudedCoord;
		Vec2 moved;
		corner.imConvexCorner = IsCornerConvex(corner.extrudedCoord, before, after);
		corner.imInvalid = !CornerExtrude(before, corner.extrudedCoord, after, distance, moved);
		// Dividing by the width gives the offset per meter: a corner moved by (0.5, 0.5) at width
		// 0.5 gets (1, 1). Run takes no step for widths below DONE, so the divisor isn't zero.
		corner.dir = corner.imInvalid ? Vec2() : (moved - corner.extrudedCoord) / distance;
	}
}

void BevelWalk::Walk(float distance) {
	for (ExtrudeInfo& corner : corners_) corner.extrudedCoord = corner.sourceCoord + corner.dir * distance;
}

float BevelWalk::FindFirstCrossing(float distance) {
	for (int i = 0; i < int(corners_.size()); i++) {
		const ExtrudeInfo &a = GetAt(i), &b = GetAt(i + 1);
		Vec2 hit;
		if (FindPoint4LineSegmentsIntersection_HACK(a.sourceCoord, a.extrudedCoord, b.sourceCoord, b.extrudedCoord,
													hit) != LineSegmentResult::SingleResult)
			continue;
		// A crossing counts by its distance at right angles to the edges, not along the paths, as
		// bevel width is measured that way. With 0.5 to go and a crossing 0.3 from both edges, the
		// step shrinks to 0.3.
		distance = std::min({distance, DistanceToEdge(i, hit), DistanceToEdge(i + 1, hit)});
	}
	return distance;
}

float BevelWalk::DistanceToEdge(int i, Vec2 p) {
	const Vec2 from = GetAt(i).sourceCoord;
	const Vec2 direction = Normalized(GetAt(i + 1).sourceCoord - from);
	return std::abs(Cross(direction, p - from));
}

void BevelWalk::MergeClosestPoints() {
	const float limit = settings_.vertexMergeThresholdForGlowLoops;
	for (int i = 0; i < int(corners_.size()); i++) {
		const auto tryTake = [&](int step) {
			if (corners_.size() <= 3) return false;
			const int other = ZELMathf::Mod(i + step, int(corners_.size()));
			ExtrudeInfo& taken = corners_[other];
			if (Distance(taken.extrudedCoord, corners_[i].extrudedCoord) > limit) return false;
			std::vector<int>& merged = corners_[i].mergedSourceIndices;
			if (merged.empty()) merged.push_back(corners_[i].sourceVertexIndex);
			// Keeps the vertices in outline order, which AddFans needs to pair neighbors: corner 5
			// taking 6 and then 4 holds 4, 5, 6.
			merged.insert(step > 0 ? merged.end() : merged.begin(), taken.sourceVertexIndex);
			corners_[i].summedDistance = std::min(corners_[i].summedDistance, taken.summedDistance);
			corners_.erase(corners_.begin() + other);
			// Removing an entry in front of i shifts this corner down by one, so i follows it.
			if (other < i) i--;
			return true;
		};
		while (tryTake(1)) {
		}
		while (tryTake(-1)) {
		}
	}
}

void BevelWalk::AddFans(float distance) {
	for (int i = 0; i < int(corners_.size()); i++) {
		ExtrudeInfo& corner = corners_[i];
		if (corner.mergedSourceIndices.empty()) continue;
		// The list is emptied so that a neighbor handled later connects to this corner's new
		// vertex. A neighbor not handled yet is met at its nearest old vertex instead, so two
		// merged corners side by side fill the gap between them with two triangles.
		const std::vector<int> merged = std::move(corner.mergedSourceIndices);
		corner.mergedSourceIndices.clear();
		// Run adds this step to summedDistance only afterwards, so it is added here: at width 0.4,
		// 0.1 walked before and 0.1 now give 0.5, half the z shift.
		const float lerp = CalcVertexExtrudeLerp(corner.summedDistance + distance);
		const int joined = mesh_.VertexCount();
		SuperVertex vertex;
		vertex.Position = {corner.extrudedCoord.x, corner.extrudedCoord.y, settings_.BevelZShift() * lerp};
		vertex.lighting = {1, 1 - lerp};
		vertex.glow = corner.dir;
		vertex.DistanceToEdge = distance;
		vertex.LoopAroundLerp = float(i) / float(corners_.size() - 1);
		mesh_.Verts.push_back(vertex);

		const auto addClockwise = [&](int b, int c) {
			const auto flat = [&](int v) { return Vec2{mesh_.At(v).x, mesh_.At(v).y}; };
			if (!Trigonometry::IsCW(flat(joined), flat(b), flat(c))) return;
			mesh_.AddTriangle(joined, b, c, SuperFace::Region::Bevel);
		};
		const ExtrudeInfo &before = GetAt(i - 1), &after = GetAt(i + 1);
		const auto& mergedBefore = before.mergedSourceIndices;
		const auto& mergedAfter = after.mergedSourceIndices;
		for (size_t k = 0; k + 1 < merged.size(); k++) addClockwise(merged[k + 1], merged[k]);
		addClockwise(merged[0], mergedBefore.empty() ? before.sourceVertexIndex : mergedBefore.back());
		addClockwise(mergedAfter.empty() ? after.sourceVertexIndex : mergedAfter.front(), merged.back());
		corner.sourceVertexIndex = joined;
	}
}

// A corner that has sunk behind the line between its neighbors would reverse, so its direction is frozen.
void BevelWalk::InvalidateSunkenCorners() {
	for (int i = int(corners_.size()) - 1; i >= 0; i--) {
		ExtrudeInfo& corner = corners_[i];
		if (corner.imConvexCorner &&
			IsPointRightSideOfLine_HACK(GetAt(i - 1).extrudedCoord, corner.extrudedCoord, GetAt(i + 1).extrudedCoord))
			corner.imInvalid = true;
	}
}

float BevelWalk::CalcVertexExtrudeLerp(float distance) const {
	return Clamp01(distance / settings_.bevelFinalExpandDistance);
}

std::vector<Vec2> BevelWalk::Outline() const {
	std::vector<Vec2> outline;
	for (const ExtrudeInfo& corner : corners_) outline.push_back(corner.extrudedCoord);
	return outline;
}

int BevelWalk::CreateFinalRing() {
	const int start = mesh_.VertexCount(), count = int(corners_.size());
	for (int i = 0; i < count; i++) {
		const ExtrudeInfo& corner = corners_[i];
		SuperVertex& vertex = mesh_.Verts.emplace_back();
		vertex.Position = {corner.extrudedCoord.x, corner.extrudedCoord.y, settings_.BevelZShift()};
		vertex.lighting = {1, 0};
		vertex.glow = corner.dir * corner.summedDistance;
		vertex.LoopAroundLerp = float(i) / float(count);
		vertex.BevelLerp = 1;
	}
	for (int i = 0; i < count; i++) {
		const int next = (i + 1) % count;
		// A corner that was never merged still has its outline vertex here, so its side of the
		// quad spans all steps; a merged one starts at its fan's vertex.
		SuperFace& quad = mesh_.AddQuad(corners_[i].sourceVertexIndex, start + i, start + next,
										corners_[next].sourceVertexIndex, SuperFace::Region::Bevel);
		quad.BevelSegmentID = i;
	}
	return start;
}
