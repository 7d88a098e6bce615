#pragma once

#include "engine/base/Math.h"

#include <bitset>

class Lerper;
class LevelObjectBase;

// A set of cells on a grid over the tunnel's cross-section, one meter apart: the positions that an obstacle blocks, or
// those that the ship can reach.
class CrossSection {
public:
	static constexpr int COLUMNS = 19, ROWS = 13, CELLS = COLUMNS * ROWS;

	static CrossSection All() { return ~CrossSection(); }
	static CrossSection At(Vec2 uv); // the cell nearest to a UV
	static Vec2 CenterOf(int cell);

	// The cells at which a ship would hit the object, by the game's own collision tests, if it flew from `from` to `to`
	// meters along the forward axis of `path`. `objectOffset` displaces the object in world space for the test.
	static CrossSection BlockedBy(const LevelObjectBase& object, const Lerper& path, float from, float to,
								  Vec3 objectOffset = {});

	bool IsEmpty() const { return cells_.none(); }
	bool Contains(Vec2 uv) const { return !(*this & At(uv)).IsEmpty(); }
	// Adds every cell within that many horizontal or vertical steps.
	CrossSection Widened(int steps) const;
	// The center of the cell nearest to a UV. The set must not be empty.
	Vec2 NearestTo(Vec2 uv) const;

	CrossSection operator~() const { return CrossSection(~cells_); }
	CrossSection operator&(const CrossSection& other) const { return CrossSection(cells_ & other.cells_); }

	CrossSection() = default;

private:
	using Cells = std::bitset<CELLS>;
	explicit CrossSection(Cells cells) : cells_(cells) {}

	Cells cells_; // row by row, from the bottom left
};

// True for a root object that costs shield when the ship touches it.
bool IsObstacle(const LevelObjectBase& object);
// The distance from the ship to the object's center along the ship's path; negative behind the ship.
float MetersAhead(const LevelObjectBase& object);
