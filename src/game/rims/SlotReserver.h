// The places around the tunnel's cross-section that decorations may take, so that no two end up on one another: 20 arcs
// around the path, clockwise from arc 0 at the top, and 20 depths, that is distances from it.
#pragma once

#include "engine/base/Math.h"

#include <array>

enum class ReserveType { Rim, Horizon, Tube }; // only reservations of one kind get in each other's way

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

	static constexpr int TunnelSideDim = 5, TunnelArrayDim = 20, TunnelHalfDim = 10, UnitDepth = 3,
						 InfinityPlaneDepth = 5;
	static constexpr float TangentScaler = 2.5f; // how much wider strips on the walls' middles are
	// From arc to arc, both included.
	static constexpr Int2 FullCircleRange{-10, 9}, FullHorizonRange{-10, 9}, HalfCircleRange{-5, 5}, SideRange{-2, 2},
		LeftFullSectorRange{-9, -1};
	static Int2 RangeHelper(HelperRangeMode mode); // the arcs that meet in a corner, or the middle one of a side

	// One slot, and how it is turned into a place.
	struct Indexer {
		int arc = 0, depth = 0;
		ReserveType resType = ReserveType::Rim;
		SlotType genType = SlotType::Rim;
		CustomMode customMode = CustomMode::None;
		int Xoffset = 0;       // arcs
		float angleOffset = 0; // degrees, clockwise

		int Arc() const;   // wrapped around the circle
		int Depth() const; // kept in the grid
	};
	struct Place {
		Vec2 center, tangent;
		float tangentWidth = 0; // from the centre to each end
	};

	explicit SlotReserver(ReserveType type) : myType(type) {}

	bool Get(int arc, int depth) const { return slots_.at(arc + TunnelHalfDim).at(depth); }
	void Set(int arc, int depth) { slots_.at(arc + TunnelHalfDim).at(depth) = true; }
	void Clr(int arc, int depth) { slots_.at(arc + TunnelHalfDim).at(depth) = false; }
	void Clear() { slots_ = {}; }
	bool IsFreeSlot(const Indexer& slot) const { return !Get(slot.Arc(), slot.Depth()); }
	bool TryReserveSlot(const Indexer& slot); // false when it is taken

	// In units in which the walls stand `depth / 3` from the path; x right, y up.
	static Place GetSlotCenterAndTangent(const Indexer& slot);

	static SideSelection CalcSideFromX(int arc, int& subIndex); // also its place 0..4 within the side
	static bool IsLeftSide(int arc) { return arc >= -7 && arc <= -3; }
	static int CalcOffset(OffsetAngle mode); // in arcs
	static float angleForSide(SideSelection side) { return float(side) * 90; }
	static float calcDistanceFromTunnelCenter(int depth) { return float(depth) / UnitDepth; }

	const ReserveType myType;

private:
	std::array<std::array<bool, TunnelArrayDim>, TunnelArrayDim> slots_ = {};
};
