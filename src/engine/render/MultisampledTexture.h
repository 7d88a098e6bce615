#pragma once

#include "engine/render/RenderTexture.h"

// An antialiased render texture: a camera draws into multisampled buffers, which are then resolved into the texture.
class MultisampledTexture : public RenderTexture {
public:
	// `samples` per pixel are limited to what the GPU supports.
	MultisampledTexture(int width, int height, int depthBits, int samples)
		: RenderTexture(width, height, depthBits), samples_(samples) {}
	~MultisampledTexture() override {
		if (gpuSamples_.deleteQueue) gpuSamples_.deleteQueue->renderBuffers.push_back(colorBuffer_);
	}

private:
	friend class GpuUploads;

	int samples_;
	GpuNames gpuSamples_; // the frame buffer that is drawn into, and its depth buffer
	uint32_t colorBuffer_ = 0;
};
