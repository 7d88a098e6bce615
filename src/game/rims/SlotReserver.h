// A grid of slots around the tunnel's cross-section that rims reserve so that they don't overlap: 20 arcs (clockwise,
// arc 0 at the top) by 20 depths (distances from the path).
#pragma once

#include "engine/base/Math.h"

#include <array>

enum class ReserveType { Rim, Horizon, Tube }; // only reservations of the same type conflict

class SlotReserver {
public:
	enum class SlotType { Rim, Plane, Radial }; // along the walls, on planes beyond them, or on a circle
	enum class CustomMode { None, Plane_Top, Plane_Right, Plane_Bot, Plane_Left, Look_Camera };
	enum class OffsetAngle { Zero, Plus_90, U_180, Minus_90 };
	enum class SideSelection { Top, Right, Bot, Left };
	enum class HelperRangeMode {
		Corner_LB,
		Corner_LT,
		Corner_RT,
		Corner_RB,
		Center_Top,
		Center_Right,
		Center_Bot,
		Center_Left
	};

	static constexpr int TunnelSideDim = 5;
	static constexpr int TunnelArrayDim = 20;
	static constexpr int TunnelHalfDim = 10;
	static constexpr int UnitDepth = 3;
	static constexpr int InfinityPlaneDepth = 5;
	static constexpr float TangentScaler = 2.5f; // width factor for rims in the middle of a wall
	// Inclusive arc ranges.
	static constexpr Int2 FullCircleRange{-10, 9};
	static constexpr Int2 FullHorizonRange{-10, 9};
	static constexpr Int2 HalfCircleRange{-5, 5};
	static constexpr Int2 SideRange{-2, 2};
	static constexpr Int2 LeftFullSectorRange{-9, -1};
	static Int2 RangeHelper(HelperRangeMode mode); // the arcs that meet in a corner, or the middle one of a side

	// Addresses one slot and says how it maps to a position.
	struct Indexer {
		int arc = 0, depth = 0;
		ReserveType resType = ReserveType::Rim;
		SlotType genType = SlotType::Rim;
		CustomMode customMode = CustomMode::None;
		int Xoffset = 0;       // arcs
		float angleOffset = 0; // degrees, clockwise

		int Arc() const;   // wrapped around the circle
		int Depth() const; // clamped to the grid
	};
	struct Segment {
		Vec2 center, tangent;
		float tangentWidth = 0; // half the length of the segment
	};

	explicit SlotReserver(ReserveType type) : myType(type) {}

	bool Get(int arc, int depth) const { return slots_.at(arc + TunnelHalfDim).at(depth); }
	void Set(int arc, int depth) { slots_.at(arc + TunnelHalfDim).at(depth) = true; }
	void Clr(int arc, int depth) { slots_.at(arc + TunnelHalfDim).at(depth) = false; }
	void Clear() { slots_ = {}; }
	bool IsFreeSlot(const Indexer& slot) const { return !Get(slot.Arc(), slot.Depth()); }
	bool TryReserveSlot(const Indexer& slot); // false if it is already taken

	// In normalized units (depth 3 is the tunnel wall); x right, y up.
	static Segment GetSlotCenterAndTangent(const Indexer& slot);

	static SideSelection CalcSideFromX(int arc, int& subIndex); // `subIndex` receives the index 0..4 within the side
	static bool IsLeftSide(int arc) { return arc >= -7 && arc <= -3; }
	static int CalcOffset(OffsetAngle mode); // in arcs
	static float angleForSide(SideSelection side) { return float(side) * 90; }
	static float calcDistanceFromTunnelCenter(int depth) { return float(depth) / UnitDepth; }

	const ReserveType myType;

private:
	std::array<std::array<bool, TunnelArrayDim>, TunnelArrayDim> slots_ = {};
};
