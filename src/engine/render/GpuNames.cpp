#include "engine/render/GpuNames.h"

void GpuNames::Release() {
	if (!waste) return;
	if (texture) waste->textures.push_back(texture);
	if (frameBuffer) waste->frameBuffers.push_back(frameBuffer);
	if (depthBuffer) waste->renderBuffers.push_back(depthBuffer);
	if (vertexArray) waste->vertexArrays.push_back(vertexArray);
	for (uint32_t& buffer : buffers) {
		if (buffer) waste->buffers.push_back(buffer);
		buffer = 0;
	}
	texture = frameBuffer = depthBuffer = vertexArray = 0;
	waste = nullptr;
}
