#include "engine/render/QueuedMeshes.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"

namespace {
struct MeshQueue {
	std::vector<QueuedMesh> meshes;
	uint32_t frame = 0;
};

// Emptied on first use in the next frame, because a frame off screen is drawn only when it is read.
std::vector<QueuedMesh>& CurrentQueue() {
	MeshQueue& queue = PerApp<MeshQueue>();
	if (queue.frame != Clock::Frame()) queue.meshes.clear();
	queue.frame = Clock::Frame();
	return queue.meshes;
}
} // namespace

void DrawMeshThisFrame(const Ref<Mesh>& mesh, const Mat4& toWorld, const Ref<Material>& material, int layer) {
	CurrentQueue().push_back({mesh, toWorld, material, layer});
}

std::span<const QueuedMesh> QueuedMeshes() { return CurrentQueue(); }
