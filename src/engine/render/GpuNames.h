#pragma once

#include <cstdint>
#include <memory>
#include <vector>

// Names that the driver gave and that nobody uses any more. Only the draw step talks to the driver, so they wait here.
struct GpuWaste {
	std::vector<uint32_t> textures, buffers, vertexArrays, frameBuffers, renderBuffers;
};

// What the graphics card holds of one texture or mesh. It may outlive the driver's context, or the other way round.
struct GpuNames {
	std::shared_ptr<GpuWaste> waste; // none before the first upload
	uint32_t texture = 0, frameBuffer = 0, depthBuffer = 0, vertexArray = 0;
	uint32_t buffers[10] = {};

	GpuNames() = default;
	GpuNames(const GpuNames&) = delete;
	GpuNames& operator=(const GpuNames&) = delete;
	~GpuNames() { Release(); }
	void Release();
};
