#pragma once

#include <cstdint>
#include <memory>
#include <vector>

// GL objects waiting to be deleted. Only the draw step may call GL, so they are queued until then.
struct GpuDeleteQueue {
	std::vector<uint32_t> textures, buffers, vertexArrays, frameBuffers, renderBuffers;
};

// The GL objects of one texture or mesh. Either they or the GL context may be destroyed first.
struct GpuNames {
	static constexpr int MESH_STREAMS = 10; // a buffer for each vertex attribute, and one for the indices

	std::shared_ptr<GpuDeleteQueue> deleteQueue; // null until the first upload
	uint32_t texture = 0, frameBuffer = 0, depthBuffer = 0, vertexArray = 0;
	uint32_t buffers[MESH_STREAMS] = {};

	GpuNames() = default;
	GpuNames(const GpuNames&) = delete;
	GpuNames& operator=(const GpuNames&) = delete;
	~GpuNames() { Release(); }
	void Release();
};
