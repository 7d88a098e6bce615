/*
 * Turns what a camera sees into sorted, instanced draws. Collect gathers candidates in found_,
 * their matrices in foundTransforms_ and their sort keys in order_. Merge then goes through the
 * keys in order and copies the matrices along, so that the instances of one call lie next to each
 * other in transforms_. Canvas items skip the sort and are appended last, in the order given.
 * Positions are relative to the camera, including those tested against the frustum.
 */
#include "engine/render/DrawList.h"

#include "engine/canvas/CanvasItems.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Layers.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/QueuedMeshes.h"
#include "engine/render/Renderer.h"
#include "engine/render/ShaderPrograms.h"
#include "engine/render/UnlitCulling.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace {
// The six camera-relative clip planes, with normals pointing inwards.
struct Frustum {
	Vec4 planes[6];

	// A point is inside when its clip coordinates lie between -w and w. So row 3 plus row 0 gives
	// the plane w + x >= 0, and row 3 minus row 0 gives w - x >= 0. The planes aren't normalized,
	// which is enough for the comparison in Touches, where both sides scale alike.
	explicit Frustum(const Mat4& viewProjection) {
		const Mat4& m = viewProjection;
		const auto row = [&](int i) { return Vec4{m(i, 0), m(i, 1), m(i, 2), m(i, 3)}; };
		for (int i = 0; i < 3; i++) {
			planes[2 * i] = row(3) + row(i);
			planes[2 * i + 1] = row(3) - row(i);
		}
	}
	// A box is outside once even its corner farthest along a plane's normal is behind that plane.
	// With the normal (1, 0, 0), w = 0 and an extent of 2, a center at x = -3 is rejected, one at
	// -1 is kept. A box beyond a corner of the frustum may still pass, which only costs a draw.
	bool Touches(Vec3 center, Vec3 extents) const {
		for (const Vec4& p : planes) {
			const float reach = std::abs(p.x) * extents.x + std::abs(p.y) * extents.y + std::abs(p.z) * extents.z;
			if (p.x * center.x + p.y * center.y + p.z * center.z + p.w < -reach) return false;
		}
		return true;
	}
};
} // namespace

static InstanceTransform RelativeTransform(const Mat4& m, Vec3 eye) {
	return {{{m(0, 0), m(0, 1), m(0, 2), m(0, 3) - eye.x},
			 {m(1, 0), m(1, 1), m(1, 2), m(1, 3) - eye.y},
			 {m(2, 0), m(2, 1), m(2, 2), m(2, 3) - eye.z}}};
}

// Half the size of the axis-aligned box around the transformed box. The absolute values pick the
// corner that reaches farthest along each axis: a quarter turn around y makes (3, 2, 1) of (1, 2,
// 3).
static Vec3 Extents(const InstanceTransform& transform, Vec3 extents) {
	const auto reach = [&](const Vec4& row) {
		return std::abs(row.x) * extents.x + std::abs(row.y) * extents.y + std::abs(row.z) * extents.z;
	};
	return {reach(transform.rows[0]), reach(transform.rows[1]), reach(transform.rows[2])};
}

static Vec3 Apply(const InstanceTransform& transform, Vec3 p) {
	const auto at = [&](const Vec4& row) { return row.x * p.x + row.y * p.y + row.z * p.z + row.w; };
	return {at(transform.rows[0]), at(transform.rows[1]), at(transform.rows[2])};
}

void DrawList::Collect(const Camera& camera) {
	foundTransforms_.clear();
	transforms_.clear();
	found_.clear();
	calls_.clear();
	AddRenderers(camera);
	AddQueuedMeshes(camera);
	// Has to come before the canvases: they are written straight to calls_, and Merge compares
	// each draw with the last call there.
	Merge();
	AddCanvases(camera);
}

// The mesh and the material are kept by pointer, so they must live until the list is drawn.
void DrawList::SetSingle(Mesh& mesh, const Mat4& toWorld, const Material& material, Vec3 eye) {
	calls_ = {{&mesh, &material, nullptr, 0, 0, 1, false}};
	transforms_ = {RelativeTransform(toWorld, eye)};
}

void DrawList::AddRenderers(const Camera& camera) {
	const Vec3 eye = camera.Owner().Position();
	const Vec3 ahead = camera.Owner().Forward();
	const Frustum frustum(camera.ViewProjection());
	for (Renderer* renderer : Renderer::All()) {
		const SceneObject& owner = renderer->Owner();
		if (renderer->IsLeaving() || renderer->IsOnCanvas() || !(camera.cullingMask & Layers::Mask(owner.layer)) ||
			renderer->materials.empty())
			continue;
		Mesh* mesh = renderer->DrawnMesh();
		if (!mesh || mesh->VertexCount() == 0) continue;

		// All sub-meshes of the renderer share this index, taken before its one or two matrices
		// are added.
		const int transform = int(foundTransforms_.size());
		Mat4 bones[2];
		const bool hasBones = renderer->BoneMatrices(bones);
		Vec3 center;
		if (hasBones) {
			foundTransforms_.push_back(RelativeTransform(bones[0], eye));
			foundTransforms_.push_back(RelativeTransform(bones[1], eye));
		} else {
			const InstanceTransform model = RelativeTransform(owner.ToWorld(), eye);
			center = Apply(model, mesh->bounds.center);
			// Extents of zero stand for unknown bounds, and such a mesh is not culled.
			const bool bounded = SquaredLength(mesh->bounds.extents) > 0;
			const Vec3 extents = Extents(model, mesh->bounds.extents);
			if (bounded && Same(extents, {})) continue; // at a scale of 0 the shaders would normalize null vectors
			if (bounded && !frustum.Touches(center, extents)) continue;
			const float cullDistance = camera.layerDistances[owner.layer & 31];
			// Measures to the near side of a sphere around the box: at a limit of 100, a center
			// 104 ahead with a radius of 5 is still drawn.
			if (bounded && cullDistance > 0 && Dot(ahead, center) - Length(extents) > cullDistance) continue;
			foundTransforms_.push_back(model);
		}
		// Surplus materials draw the last sub-mesh again: three materials on two sub-meshes give
		// the sub-meshes 0, 1 and 1.
		for (int i = 0; i < int(renderer->materials.size()); i++) {
			const Ref<Material>& material = renderer->materials[i];
			if (Alive(material) && !material->hidden && CanBeSeen(*material, camera))
				Add({mesh, material.Get(), nullptr, std::min(i, mesh->SubMeshCount() - 1), transform, 1, hasBones},
					center, ahead);
		}
	}
}

void DrawList::AddQueuedMeshes(const Camera& camera) {
	for (const auto& [mesh, toWorld, material, layer] : QueuedMeshes()) {
		if (!(camera.cullingMask & Layers::Mask(layer)) || !Alive(mesh) || !Alive(material) || material->hidden)
			continue;
		const InstanceTransform model = RelativeTransform(toWorld, camera.Owner().Position());
		// The index is that of the matrix added just below, so nothing may be added in between.
		Add({mesh.Get(), material.Get(), nullptr, 0, int(foundTransforms_.size()), 1, false},
			Apply(model, mesh->bounds.center), camera.Owner().Forward());
		foundTransforms_.push_back(model);
	}
}

// Sort keys, from the most significant bits down. Ids are truncated: a collision only costs a merge.
//   opaque:  queue 13 | depth bucket 8 | program 11 | mesh 16 | material 16
//   blended: queue 13 | program 8 | texture 16 | mesh 16 | material 11
//   alpha:   queue 13 | all ones 19 | inverted view depth 32
namespace {
struct KeyField {
	uint64_t value;
	int bits;
};

// The first field ends up on top. Each value is cut to its width, so it can't spill into its
// neighbor: 5 and 9 in three bits each give 5 << 3 | 1 = 41. The widths of a key must add up to
// 64.
uint64_t PackKey(std::initializer_list<KeyField> fields) {
	uint64_t key = 0;
	for (const KeyField& field : fields) key = key << field.bits | (field.value & ((uint64_t(1) << field.bits) - 1));
	return key;
}

KeyField QueueField(const Material& material) { return {uint64_t(std::clamp(material.queue, 0, 0x1fff)), 13}; }

uint64_t OpaqueKey(const Mesh& mesh, const Material& material, float distance) {
	// Four buckets per doubling of the distance: roughly front to back, yet coarse enough for equal draws to merge.
	const uint32_t depthBucket = std::bit_cast<uint32_t>(distance + 1) >> 21;
	return PackKey({QueueField(material),
					{depthBucket, 8},
					{uint64_t(material.program), 11},
					{mesh.SerialNumber(), 16},
					{material.SerialNumber(), 16}});
}

// The bits of positive floats sort like their values, so inverting them puts the farthest first:
// depth 2 gives 0xbfffffff, depth 1 gives 0xc07fffff. Negative depths are clamped, as the sign bit
// would break this order. The 19 ones move these draws to the end of their queue.
uint64_t BackToFrontKey(const Material& material, float viewDepth) {
	return PackKey({QueueField(material), {~0u, 19}, {~std::bit_cast<uint32_t>(std::max(0.0f, viewDepth)), 32}});
}

uint64_t BlendedKey(const Mesh& mesh, const Material& material) {
	const Ref<Texture>& texture = material.Textures()[0];
	const uint32_t textureId = texture == nullptr ? 0 : texture->SerialNumber();
	return PackKey({QueueField(material),
					{uint64_t(material.program), 8},
					{textureId, 16},
					{mesh.SerialNumber(), 16},
					{material.SerialNumber(), 11}});
}

// Alpha is tested first, whatever the depth mode. An unblended material that doesn't write depth
// is keyed like the blended ones.
uint64_t SortKey(const Mesh& mesh, const Material& material, Vec3 center, Vec3 viewDirection) {
	if (material.blend == Blend::Alpha) return BackToFrontKey(material, Dot(center, viewDirection));
	const bool isOpaque = material.depth == Depth::Write && material.blend == Blend::None;
	return isOpaque ? OpaqueKey(mesh, material, Length(center)) : BlendedKey(mesh, material);
}
} // namespace

void DrawList::Add(const DrawCall& call, Vec3 center, Vec3 viewDirection) {
	// Equal keys are ordered by this index, so they keep the order in which they were added.
	order_.push_back({SortKey(*call.mesh, *call.material, center, viewDirection), int(found_.size())});
	found_.push_back(call);
}

void DrawList::Merge() {
	std::sort(order_.begin(), order_.end());
	for (const auto& [order, index] : order_) {
		DrawCall call = found_[index];
		// Remembered because firstTransform is about to be replaced by the place in transforms_.
		const int from = call.firstTransform, count = call.bones ? 2 : 1;
		DrawCall* last = calls_.empty() ? nullptr : &calls_.back();
		// Compares the real state and not the keys, whose truncated ids may collide. Skinned and
		// plain draws stay apart, since their instances differ in size.
		const bool merges = last && last->mesh == call.mesh && last->subMesh == call.subMesh &&
							last->bones == call.bones && LooksSame(*last->material, *call.material);
		call.firstTransform = int(transforms_.size());
		// Copied for merged draws too. They land right behind the previous instance, so counting
		// up `instances` is all that a merge needs: three equal meshes become one call with three
		// matrices in a row.
		transforms_.insert(transforms_.end(), foundTransforms_.begin() + from, foundTransforms_.begin() + from + count);
		if (merges)
			last->instances++;
		else
			calls_.push_back(call);
	}
	order_.clear();
}

void DrawList::AddCanvases(const Camera& camera) {
	const Vec3 eye = camera.Owner().Position();
	for (const CanvasItem& item : CanvasItems(camera)) {
		if (item.material->hidden || !CanBeSeen(*item.material, camera)) continue;
		calls_.push_back({item.mesh, item.material, item.texture, item.subMesh, int(transforms_.size()), 1, false});
		transforms_.push_back(RelativeTransform(item.toWorld, eye));
	}
}

bool LooksSame(const Material& a, const Material& b) {
	if (&a == &b) return true;
	// The programs are compared first, so the value count below holds for both. Values past that
	// count are ignored. The comparison is bitwise: 0 and -0 differ, which only costs a merge.
	return a.program == b.program && a.blend == b.blend && a.depth == b.depth && a.cullBack == b.cullBack &&
		   a.Textures() == b.Textures() &&
		   std::memcmp(a.Values().data(), b.Values().data(), sizeof(Vec4) * ShaderPrograms()[a.program].valueCount) ==
			   0;
}
