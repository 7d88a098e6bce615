#pragma once

#include "extras/sprites/SpriteBase.h"

// The grid of quads that a sprite is cut into by its mode. Quads are numbered row by row, each from left to right.
// Sliced rows run from the top, tiled rows from the bottom.
class SpriteQuads {
public:
	struct Quad {
		Vec2 center, halfSize;
		Vec4 uvs; // uMin, uMax, vMin, vMax in texels
	};

	explicit SpriteQuads(const SpriteCachedData& sprite);

	int Count() const { return columns_.Count() * rows_.Count(); }
	Quad operator[](int index) const;

private:
	enum class Cut { Whole, Sliced, Tiled };
	// A range along one axis, and the texels that it shows.
	struct Span {
		float from, to, uvFrom, uvTo;
	};
	struct Axis {
		Cut cut;
		Span whole;
		float size, regionSize, lowBorder, highBorder;

		int Count() const;
		Span At(int index) const; // from the low end
		Span Slice(int index) const;
		Span Tile(int index) const;
	};

	Axis columns_, rows_;
};
