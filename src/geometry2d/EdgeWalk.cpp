#include "geometry2d/EdgeWalk.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "maths/collision/PointsAndLines.h"

namespace {
constexpr double TOUCHING = 1e-5;
constexpr float HAIR = 0.001f;

struct Crossing {
	Vec2 at;
	std::array<int, 2> side;     // on which side of each outline
	std::array<double, 2> along; // and how far along it, 0..1
	bool fromMainToSecondary;    // here the way changes from the first outline to the second
};

// One side of an outline, with its box.
struct Side {
	Vec2 p0, p1;
	float left, right, bottom, top;
	int index;

	Side(Vec2 a, Vec2 b, int number)
		: p0(a), p1(b), left(std::min(a.x, b.x)), right(std::max(a.x, b.x)), bottom(std::min(a.y, b.y)),
		  top(std::max(a.y, b.y)), index(number) {}

	bool IsOutside(const OOBB_2D_Thin& box) const {
		return right < box.Min.x || left > box.Max.x || top < box.Min.y || bottom > box.Max.y;
	}
};

double Cross(Vec2 from, Vec2 to, Vec2 p) {
	return (double(to.x) - from.x) * (double(p.y) - from.y) - (double(to.y) - from.y) * (double(p.x) - from.x);
}

double SquaredDistance(Vec2 a, Vec2 b) {
	const double x = double(a.x) - b.x, y = double(a.y) - b.y;
	return x * x + y * y;
}

// `cross` is Cross(a, b, p), known already.
bool IsNear(Vec2 p, Vec2 a, Vec2 b, double cross) {
	constexpr double LIMIT = TOUCHING * TOUCHING;
	const double length = SquaredDistance(a, b);
	if (cross * cross > LIMIT * length) return false;
	const double along = (double(p.x) - a.x) * (double(b.x) - a.x) + (double(p.y) - a.y) * (double(b.y) - a.y);
	return (along >= 0 && along <= length) || SquaredDistance(p, a) <= LIMIT || SquaredDistance(p, b) <= LIMIT;
}

enum class Meeting { Apart, Crossing, Touching };

Meeting Meet(const Side& a, const Side& b, Crossing& crossing) {
	const double b0 = Cross(a.p0, a.p1, b.p0), b1 = Cross(a.p0, a.p1, b.p1);
	const double a0 = Cross(b.p0, b.p1, a.p0), a1 = Cross(b.p0, b.p1, a.p1);
	if (IsNear(b.p0, a.p0, a.p1, b0) || IsNear(b.p1, a.p0, a.p1, b1) || IsNear(a.p0, b.p0, b.p1, a0) ||
		IsNear(a.p1, b.p0, b.p1, a1))
		return Meeting::Touching;
	if ((b0 > 0) == (b1 > 0) || (a0 > 0) == (a1 > 0)) return Meeting::Apart;
	const double t = a0 / (a0 - a1);
	crossing = {{float(a.p0.x + (double(a.p1.x) - a.p0.x) * t), float(a.p0.y + (double(a.p1.y) - a.p0.y) * t)},
				{a.index, b.index},
				{t, b0 / (b0 - b1)},
				b0 <= 0};
	return Meeting::Crossing;
}

void CollectSides(const EdgeStripInfo& loop, const OOBB_2D_Thin& within, std::vector<Side>& sides) {
	const int count = int(loop.points.size());
	for (int i = 0; i < count; i++) {
		const Side side(loop.points[i], loop.points[i + 1 < count ? i + 1 : 0], i);
		if (!side.IsOutside(within)) sides.push_back(side);
	}
}

Meeting FindCrossings(const EdgeStripInfo& first, const EdgeStripInfo& second, std::vector<Crossing>& crossings) {
	// Only sides in the region that both boxes share can meet.
	const OOBB_2D_Thin a = first.CalcOOBB(), b = second.CalcOOBB();
	constexpr float MARGIN = float(TOUCHING);
	OOBB_2D_Thin shared;
	shared.Min = {std::max(a.Min.x, b.Min.x) - MARGIN, std::max(a.Min.y, b.Min.y) - MARGIN};
	shared.Max = {std::min(a.Max.x, b.Max.x) + MARGIN, std::min(a.Max.y, b.Max.y) + MARGIN};
	if (shared.Min.x > shared.Max.x || shared.Min.y > shared.Max.y) return Meeting::Apart;
	std::vector<Side> sides, others;
	CollectSides(first, shared, sides);
	CollectSides(second, shared, others);

	for (const Side& side : sides) {
		const float left = side.left - MARGIN, right = side.right + MARGIN;
		const float bottom = side.bottom - MARGIN, top = side.top + MARGIN;
		for (const Side& other : others) {
			if ((other.right < left) | (other.left > right) | (other.top < bottom) | (other.bottom > top)) continue;
			Crossing crossing;
			const Meeting meeting = Meet(side, other, crossing);
			if (meeting == Meeting::Touching) return meeting;
			if (meeting == Meeting::Crossing) crossings.push_back(crossing);
		}
	}
	return crossings.empty() ? Meeting::Apart : Meeting::Crossing;
}

// The crossings in the order in which one of the outlines passes them.
struct Passage {
	const EdgeStripInfo& loop;
	int which;
	std::vector<int> order, place; // which crossing comes n-th, and the other way round

	Passage(const EdgeStripInfo& outline, int number, const std::vector<Crossing>& crossings)
		: loop(outline), which(number), order(crossings.size()), place(crossings.size()) {
		std::iota(order.begin(), order.end(), 0);
		std::ranges::sort(order, {}, [&](int i) { return crossings[i].side[which] + crossings[i].along[which]; });
		for (size_t i = 0; i < order.size(); i++) place[order[i]] = int(i);
	}

	int After(int crossing) const { return order[(place[crossing] + 1) % order.size()]; }

	// Adds the corners that lie between two crossings.
	void AddCorners(const Crossing& from, const Crossing& to, std::vector<Vec2>& outline) const {
		const int count = int(loop.points.size());
		int corners = to.side[which] - from.side[which];
		if (corners < 0 || (corners == 0 && to.along[which] <= from.along[which])) corners += count;
		for (int i = 1; i <= corners; i++) outline.push_back(loop.points[(from.side[which] + i) % count]);
	}
};

// False when a way doesn't come back to where it began.
bool FollowCrossings(const EdgeStripInfo& first, const EdgeStripInfo& second, const std::vector<Crossing>& crossings,
					 std::vector<EdgeStripInfo>& result) {
	const Passage main(first, 0, crossings), secondary(second, 1, crossings);
	std::vector<char> done(crossings.size());
	for (int start : main.order) {
		if (done[start] || !crossings[start].fromMainToSecondary) continue;
		std::vector<Vec2> outline;
		int at = start;
		do {
			if (done[at]) return false;
			done[at] = true;
			outline.push_back(crossings[at].at);
			const Passage& followed = crossings[at].fromMainToSecondary ? secondary : main;
			const int next = followed.After(at);
			followed.AddCorners(crossings[at], crossings[next], outline);
			at = next;
		} while (at != start);
		result.emplace_back(std::move(outline));
	}
	return true;
}

// Moves all sides outwards, then shifts the whole.
EdgeStripInfo Swollen(const EdgeStripInfo& loop, float by, Vec2 shift) {
	constexpr float SHARP_CORNERS = HAIR * 3;
	EdgeStripInfo swollen = loop;
	for (int i = 0; i < int(loop.Count()); i++)
		swollen.points[i] = shift + PointsAndLines::CornerExtrude(loop.GetAt(i - 1), loop.points[i], loop.GetAt(i + 1),
																  by, SHARP_CORNERS);
	return swollen;
}

ConnectionResult Nesting(const EdgeStripInfo& loner, const EdgeStripInfo& other) {
	if (loner.CalcOOBB().IsOutside(other.CalcOOBB())) return ConnectionResult::None;
	if (loner.IsInside(other.points[0])) return ConnectionResult::OtherIsInside;
	if (other.IsInside(loner.points[0])) return ConnectionResult::Inversed;
	return ConnectionResult::None;
}

// Whether the answer for an outline that touches is good when it is drawn in. Otherwise hairs would remain along the
// shared sides, and only the swollen outline gives a clean answer.
bool IsSettledDrawnIn(ConnectionResult relation, WalkMode mode) {
	using enum ConnectionResult;
	switch (mode) {
	case WalkMode::Union: return relation == OtherIsInside || relation == Inversed; // neighbours grow together
	case WalkMode::Difference: return relation == None || relation == Inversed;
	default: return relation != Failed;
	}
}

ConnectionResult WalkOnce(const EdgeStripInfo& loner, EdgeStripInfo other, WalkMode mode,
						  std::vector<EdgeStripInfo>& result) {
	result.clear();
	if (mode == WalkMode::Difference) other.Invert();
	std::vector<Crossing> crossings;
	const Meeting meeting = FindCrossings(loner, other, crossings);
	if (meeting == Meeting::Touching) return ConnectionResult::Failed;
	if (meeting == Meeting::Apart) return Nesting(loner, other);

	// A union goes on along the outline that leaves the other one, everything else along the one that enters it.
	if (mode != WalkMode::Union)
		for (Crossing& crossing : crossings) crossing.fromMainToSecondary = !crossing.fromMainToSecondary;
	return FollowCrossings(loner, other, crossings, result) ? ConnectionResult::Intersects : ConnectionResult::Failed;
}
}

ConnectionResult Walk(const EdgeStripInfo& loner, const EdgeStripInfo& other, WalkMode mode,
					  std::vector<EdgeStripInfo>& result) {
	using enum ConnectionResult;
	result.clear();
	if (!loner.Validate() || !other.Validate()) return Failed;
	const ConnectionResult clean = WalkOnce(loner, other, mode, result);
	if (clean != Failed) return clean;

	const ConnectionResult drawnIn = WalkOnce(loner, Swollen(other, -HAIR, {}), mode, result);
	if (mode == WalkMode::Overlap && (drawnIn == OtherIsInside || drawnIn == Inversed)) {
		result = {drawnIn == OtherIsInside ? other : loner};
		return Intersects;
	}
	if (IsSettledDrawnIn(drawnIn, mode)) return drawnIn;
	for (Vec2 shift : {Vec2{}, Vec2{HAIR, HAIR}, Vec2{-HAIR, HAIR}}) {
		const ConnectionResult swollen = WalkOnce(loner, Swollen(other, HAIR, shift), mode, result);
		if (swollen != Failed) return swollen;
	}
	result.clear();
	return Failed;
}
