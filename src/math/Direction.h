// The six faces to which objects are attached: of the tunnel, a wall or a box.
#pragma once

enum class Direction { ToLeft, ToUp, ToRight, ToDown, ToForward, ToBack, Default = ToDown, ToPlayer = ToBack };

namespace Direction_Extensions {
constexpr Direction Opposide(Direction dir) {
	constexpr Direction opposites[] = {Direction::ToRight, Direction::ToDown, Direction::ToLeft,
									   Direction::ToUp,    Direction::ToBack, Direction::ToForward};
	return opposites[int(dir)];
}
constexpr Direction Opposide(Direction dir, int whichSide) { return whichSide == 0 ? dir : Opposide(dir); }

// Cycles through right, down, left, up. Any integer is valid.
constexpr Direction GetAnySideByIndex(int index) { return Opposide(Direction((index % 4 + 4) % 4)); }
constexpr Direction GetAnyDirectionByIndex(int index) { return Direction((index % 6 + 6) % 6); }

constexpr Direction NextAxis(int nextAxis) {
	constexpr Direction nextAxises[] = {Direction::ToLeft,  Direction::ToUp,   Direction::ToBack,
										Direction::ToRight, Direction::ToDown, Direction::ToForward};
	return nextAxises[(nextAxis % 6 + 6) % 6];
}
} // namespace Direction_Extensions
