/*
 * Turns slot addresses into line segments around the tunnel's path and records which slots are
 * taken. An address is normalized by `Arc` and `Depth` whenever it is tested, reserved or placed,
 * so callers may pass values outside the grid. Wall and plane segments are laid out as if at the
 * top, then turned clockwise to their side.
 */
#include "game/rims/SlotReserver.h"

#include "math/ZELMathf.h"
#include "math/ZELMatrix.h"

#include <algorithm>

Int2 SlotReserver::RangeHelper(HelperRangeMode mode) {
	// The entries follow the order of `HelperRangeMode`. The bottom middle is arc 10, which
	// `Indexer::Arc` wraps to -10.
	static constexpr Int2 RANGES[] = {{-8, -7}, {-3, -2}, {2, 3}, {7, 8}, {0, 0}, {5, 5}, {10, 10}, {-5, -5}};
	return RANGES[int(mode)];
}

int SlotReserver::Indexer::Arc() const {
	return ZELMathf::ModRanged(arc + Xoffset, FullCircleRange.x, FullCircleRange.y);
}

int SlotReserver::Indexer::Depth() const { return std::clamp(depth, 0, TunnelArrayDim - 1); }

bool SlotReserver::TryReserveSlot(const Indexer& slot) {
	if (!IsFreeSlot(slot)) return false;
	Set(slot.Arc(), slot.Depth());
	return true;
}

SlotReserver::SideSelection SlotReserver::CalcSideFromX(int arc, int& subIndex) {
	// The top side starts at arc -2, hence the shift by 2: arc -3 gives 19, which is side 3
	// (left), index 4.
	const int fromTopLeft = ZELMathf::Mod(arc + 2, TunnelArrayDim);
	subIndex = fromTopLeft % TunnelSideDim;
	return SideSelection(fromTopLeft / TunnelSideDim);
}

int SlotReserver::CalcOffset(OffsetAngle mode) {
	static constexpr int ARCS[] = {0, 5, 10, -5};
	return ARCS[int(mode)];
}

static Vec2 TurnClockwise(Vec2 v, float degrees) {
	return ZELMatrix::Rotate2D(ZELMatrix::Create2DMatrix_CW(degrees), v);
}

SlotReserver::Segment SlotReserver::GetSlotCenterAndTangent(const Indexer& slot) {
	const float r = calcDistanceFromTunnelCenter(slot.Depth());
	float turn = slot.angleOffset;
	Segment segment{.tangent = {1, 0}};
	switch (slot.genType) {
	case SlotType::Rim: {
		int inSide = 0;
		turn += angleForSide(CalcSideFromX(slot.Arc(), inSide));
		// Five segments of length 0.4 r fill a wall from -r to r. Arc 3 at depth 3 is index 0 on
		// the right side: (-0.8, 1) turned by 90 degrees becomes (1, 0.8).
		segment.center = Vec2{0.4f * float(inSide) - 0.8f, 1} * r;
		segment.tangentWidth = 0.2f * r;
		if (slot.customMode == CustomMode::Look_Camera) {
			const Vec2 outward = Normalized(segment.center);
			segment.tangent = {outward.y, -outward.x};
		}
		break;
	}
	case SlotType::Plane:
		segment.center = {float(slot.Arc()) * 1.5f, r};
		segment.tangentWidth = 0.75f;
		if (slot.customMode != CustomMode::None) turn += float(int(slot.customMode) - 1) * 90;
		break;
	case SlotType::Radial: {
		constexpr float halfArc = 9;
		// Each arc spans 18 degrees, so 20 chords close the circle and neighbors share their end
		// points.
		const Vec2 from = TurnClockwise({0, r}, float(slot.Arc()) * 2 * halfArc - halfArc);
		const Vec2 to = TurnClockwise({0, r}, float(slot.Arc()) * 2 * halfArc + halfArc);
		segment.center = (from + to) * 0.5f;
		segment.tangent = Normalized(to - from);
		segment.tangentWidth = Length(to - from) / 2;
		break;
	}
	}
	segment.center = TurnClockwise(segment.center, turn);
	segment.tangent = TurnClockwise(segment.tangent, turn);
	return segment;
}
