#pragma once

#include "engine/base/Math.h"

#include <array>
#include <cstdint>

// The frame buffer that cameras without a target draw into. Multisampled on a GPU up to 1440 lines: at 4K an integrated
// GPU can't afford it and the pixels are too small to show it. A software rasterizer never can.
class ScreenBuffer {
public:
	explicit ScreenBuffer(Int2 size);
	~ScreenBuffer();
	ScreenBuffer(const ScreenBuffer&) = delete;
	ScreenBuffer& operator=(const ScreenBuffer&) = delete;

	Int2 Size() const { return size_; }
	uint32_t Target() const { return frameBuffers_[DRAWN]; }
	void DropDepth();   // once all cameras have drawn, or a tiled GPU would write the depth buffer to memory
	uint32_t Resolve(); // returns a single-sampled frame buffer with the finished frame

private:
	enum { DRAWN, RESOLVED };

	Int2 size_;
	int samples_;
	std::array<uint32_t, 2> frameBuffers_{};
	std::array<uint32_t, 3> renderBuffers_{}; // drawn color, depth, resolved color
};
