#pragma once

#include "engine/render/Sprite.h"

// How a sprite becomes quads. The Splitted modes keep the borders unscaled; the Tiled modes repeat the image.
enum class SpriteMode {
	None,
	SplittedHorizontal,
	SplittedVertical,
	Splitted3x3,
	TiledHoriztontal,
	TiledVertical,
	Tiled3x3
};
// How the frames lie in the sprite's region: left to right, or top to bottom. Grid behaves as Vertical.
enum class AnimationDirection { Horizontal, Vertical, Grid };
enum class SpriteAlignment { Middle = 0, Left = 1, Right = 2, Bot = 1, Top = 2 };

// One sprite of a layer. All lengths are in texels.
struct SpriteCachedData {
	Vec2 _position; // of the center
	Vec2 _size, _sizeHalf;
	Ref<Sprite> _sprite;
	uint8_t _animFrame = 0;
	uint8_t _animMaxFrame = 0; // the frame count; 0 = not animated
	AnimationDirection _animDir = AnimationDirection::Horizontal;
	SpriteMode _spriteMode = SpriteMode::None;

	Vec2 spriteSize() const { return {_sprite->rect.w, _sprite->rect.h}; } // with all frames
	Vec4 spriteBorders() const { return _sprite->border; }
	Vec4 spriteUVs() const; // of the current frame: uMin, uMax, vMin, vMax
};

// Edits a sprite. Nothing here marks its layer dirty; that is up to the caller.
struct SpriteBase {
	SpriteCachedData cached;

	void SetSprite(const Ref<Sprite>& sprite); // resets the mode, the animation and the size
	void SetSize(Vec2 size);
	void SetWidth(float width) { SetSize({width, cached._size.y}); }
	void SetHeight(float height) { SetSize({cached._size.x, height}); }
	// `align` names the edge that is put at the coordinate.
	void SetX(float x, SpriteAlignment align = SpriteAlignment::Middle);
	void SetY(float y, SpriteAlignment align = SpriteAlignment::Middle);

	void SetupAnim(int maxFrames, AnimationDirection animDir);
	void SetFrame(int frame); // wraps around, and resizes the sprite to one frame along the animation's direction
};
