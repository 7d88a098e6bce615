#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <span>
#include <vector>

class Camera;
class Material;
class Mesh;
class Texture;

// One instance's camera-relative model matrix, as three rows.
struct InstanceTransform {
	Vec4 rows[3];
};

// One instanced draw of a sub-mesh.
struct DrawCall {
	Mesh* mesh;
	const Material* material;
	const Texture* overrideTexture; // if set, replaces the material's first texture
	int subMesh;
	int firstTransform, instances;
	bool bones; // skinned: two transforms per instance
};

// The draw calls of one camera, sorted by render queue. Within a queue, opaque meshes go front to back and
// alpha-blended ones back to front; the other blends are order-independent and are grouped by texture. Neighbors with
// equal state merge into one instanced draw. The buffers are reused from frame to frame.
class DrawList {
public:
	void Collect(const Camera& camera);
	// Makes the list a single draw, of the first sub-mesh. Positions are made relative to `eye`.
	void SetSingle(Mesh& mesh, const Mat4& toWorld, const Material& material, Vec3 eye);
	std::span<const DrawCall> Calls() const { return calls_; }
	std::span<const InstanceTransform> Transforms() const { return transforms_; }

private:
	void AddRenderers(const Camera& camera);
	void AddQueuedMeshes(const Camera& camera);
	void AddCanvases(const Camera& camera);
	void Add(const DrawCall& call, Vec3 center, Vec3 viewDirection); // `center` is camera-relative
	void Merge();

	std::vector<DrawCall> found_, calls_; // before and after sorting and merging
	std::vector<InstanceTransform> foundTransforms_, transforms_;
	std::vector<std::pair<uint64_t, int>> order_; // sort key and index into found_
};

// Whether two materials have the same shader, render state, textures and values.
bool LooksSame(const Material& a, const Material& b);
