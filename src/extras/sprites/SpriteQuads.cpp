#include "extras/sprites/SpriteQuads.h"

#include <cmath>

SpriteQuads::SpriteQuads(const SpriteCachedData& sprite) {
	using enum Cut;
	// Along x and y, by SpriteMode.
	static constexpr std::pair<Cut, Cut> CUTS[] = {{Whole, Whole}, {Sliced, Whole}, {Whole, Sliced}, {Sliced, Sliced},
												   {Tiled, Whole}, {Whole, Tiled},  {Tiled, Tiled}};
	const auto [cutX, cutY] = CUTS[int(sprite._spriteMode)];
	const Vec2 size = sprite._size, region = sprite.spriteSize();
	const Vec2 min = sprite._position - size / 2;
	const Vec2 max = sprite._position + size / 2;
	const Vec4 uv = sprite.spriteUVs(), borders = sprite.spriteBorders();
	columns_ = {cutX, {min.x, max.x, uv.x, uv.y}, size.x, region.x, borders.x, borders.z};
	rows_ = {cutY, {min.y, max.y, uv.z, uv.w}, size.y, region.y, borders.y, borders.w};
}

SpriteQuads::Quad SpriteQuads::operator[](int index) const {
	const int columns = columns_.Count(), row = index / columns;
	const Span x = columns_.At(index % columns);
	const Span y = rows_.At(rows_.cut == Cut::Sliced ? 2 - row : row);
	return {.center = Vec2{x.from + x.to, y.from + y.to} / 2,
			.halfSize = Vec2{x.to - x.from, y.to - y.from} / 2,
			.uvs = {x.uvFrom, x.uvTo, y.uvFrom, y.uvTo}};
}

int SpriteQuads::Axis::Count() const {
	if (cut == Cut::Tiled) return size > 0 && regionSize > 0 ? ToInt(std::ceil(size / regionSize)) : 0;
	return cut == Cut::Sliced ? 3 : 1;
}

SpriteQuads::Span SpriteQuads::Axis::At(int index) const {
	if (cut == Cut::Whole) return whole;
	return cut == Cut::Sliced ? Slice(index) : Tile(index);
}

SpriteQuads::Span SpriteQuads::Axis::Slice(int index) const {
	const float frameSize = whole.uvTo - whole.uvFrom;
	const float borderScale = frameSize > 0 ? regionSize / frameSize : 0;
	float low = whole.from + lowBorder * borderScale;
	float high = whole.to - highBorder * borderScale;
	if (low > high) low = high = (low + high) / 2; // smaller than its borders: they are squeezed and meet
	const float edges[] = {whole.from, low, high, whole.to};
	const float uvEdges[] = {whole.uvFrom, whole.uvFrom + lowBorder, whole.uvTo - highBorder, whole.uvTo};
	return {edges[index], edges[index + 1], uvEdges[index], uvEdges[index + 1]};
}

SpriteQuads::Span SpriteQuads::Axis::Tile(int index) const {
	const float from = whole.from + index * regionSize;
	if (index + 1 < Count()) return {from, from + regionSize, whole.uvFrom, whole.uvTo};
	const float shownPart = size / regionSize - index;
	return {from, whole.to, whole.uvFrom, Lerp(whole.uvFrom, whole.uvTo, shownPart)};
}
