/*
 * Hands the GL names to the queue of the context that made them, then forgets both, so that
 * releasing twice deletes nothing twice.
 */
#include "engine/render/GpuNames.h"

void GpuNames::Release() {
	if (!deleteQueue) return;
	if (texture) deleteQueue->textures.push_back(texture);
	if (frameBuffer) deleteQueue->frameBuffers.push_back(frameBuffer);
	if (depthBuffer) deleteQueue->renderBuffers.push_back(depthBuffer);
	if (vertexArray) deleteQueue->vertexArrays.push_back(vertexArray);
	for (uint32_t& buffer : buffers) {
		if (buffer) deleteQueue->buffers.push_back(buffer);
		buffer = 0;
	}
	texture = frameBuffer = depthBuffer = vertexArray = 0;
	deleteQueue = nullptr;
}
