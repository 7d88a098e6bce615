#include "extras/sprites/SpriteBase.h"

#include "math/ZELMathf.h"

static float CenterFor(float coordinate, float halfSize, SpriteAlignment align) {
	if (align == SpriteAlignment::Left) return coordinate + halfSize;  // or Bot
	if (align == SpriteAlignment::Right) return coordinate - halfSize; // or Top
	return coordinate;
}

Vec4 SpriteCachedData::spriteUVs() const {
	Rect frame = _sprite->rect;
	if (_animMaxFrame > 0 && _animDir == AnimationDirection::Horizontal) {
		frame.w /= _animMaxFrame;
		frame.x += frame.w * _animFrame;
	} else if (_animMaxFrame > 0) {
		frame.h /= _animMaxFrame;
		frame.y += frame.h * (_animMaxFrame - 1 - _animFrame);
	}
	return {frame.x, frame.x + frame.w, frame.y, frame.y + frame.h};
}

void SpriteBase::SetSprite(const Ref<Sprite>& sprite) {
	cached._spriteMode = SpriteMode::None;
	cached._sprite = sprite;
	cached._animFrame = 0;
	cached._animMaxFrame = 0;
	SetSize(cached.spriteSize());
}

void SpriteBase::SetSize(Vec2 size) {
	cached._size = size;
	cached._sizeHalf = size / 2;
}

void SpriteBase::SetX(float x, SpriteAlignment align) { cached._position.x = CenterFor(x, cached._sizeHalf.x, align); }
void SpriteBase::SetY(float y, SpriteAlignment align) { cached._position.y = CenterFor(y, cached._sizeHalf.y, align); }

void SpriteBase::SetupAnim(int maxFrames, AnimationDirection animDir) {
	cached._animMaxFrame = uint8_t(maxFrames);
	cached._animDir = animDir;
	SetFrame(0);
}

void SpriteBase::SetFrame(int frame) {
	const int count = cached._animMaxFrame;
	if (count == 0) return;
	cached._animFrame = uint8_t(ZELMathf::Mod(frame, count));
	if (cached._animDir == AnimationDirection::Horizontal)
		SetWidth(cached.spriteSize().x / count);
	else
		SetHeight(cached.spriteSize().y / count);
}
