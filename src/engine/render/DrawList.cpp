#include "engine/render/DrawList.h"

#include "engine/canvas/CanvasItems.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Layers.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/render/ShaderPrograms.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

// The six planes of what a camera sees, relative to it; normals point inwards.
struct Frustum {
	Vec4 planes[6];

	explicit Frustum(const Mat4& view) {
		const auto row = [&](int i) { return Vec4{view(i, 0), view(i, 1), view(i, 2), view(i, 3)}; };
		for (int i = 0; i < 3; i++) {
			planes[2 * i] = row(3) + row(i);
			planes[2 * i + 1] = row(3) - row(i);
		}
	}
	bool Touches(Vec3 centre, Vec3 extents) const {
		for (const Vec4& p : planes) {
			const float reach = std::abs(p.x) * extents.x + std::abs(p.y) * extents.y + std::abs(p.z) * extents.z;
			if (p.x * centre.x + p.y * centre.y + p.z * centre.z + p.w < -reach) return false;
		}
		return true;
	}
};

static Place PlaceOf(const Mat4& m, Vec3 eye) {
	return {{{m(0, 0), m(0, 1), m(0, 2), m(0, 3) - eye.x},
			 {m(1, 0), m(1, 1), m(1, 2), m(1, 3) - eye.y},
			 {m(2, 0), m(2, 1), m(2, 2), m(2, 3) - eye.z}}};
}

static Vec3 Extents(const Place& place, Vec3 extents) {
	const auto reach = [&](const Vec4& row) {
		return std::abs(row.x) * extents.x + std::abs(row.y) * extents.y + std::abs(row.z) * extents.z;
	};
	return {reach(place.rows[0]), reach(place.rows[1]), reach(place.rows[2])};
}

static Vec3 PointAt(const Place& place, Vec3 p) {
	const auto at = [&](const Vec4& row) { return row.x * p.x + row.y * p.y + row.z * p.z + row.w; };
	return {at(place.rows[0]), at(place.rows[1]), at(place.rows[2])};
}

// Faded out, light changes nothing, and a sky is what the camera clears with: neither is worth its many pixels.
static bool CanBeSeen(const Material& material, const Camera& camera) {
	static const int POWER = Property("_Power").Value(), BRIGHTNESS = Property("_Brightness").Value(),
					 VIGNETTE = Property("_Vignet").Value(), FLOOR = Property("_fogColor").Value();
	const auto& values = material.Values();
	const ShaderProgram& program = ShaderPrograms()[material.program];
	const bool dark = program.IsLight() && (values[POWER].x * values[BRIGHTNESS].x <= 0 ||
											(program.HasVignette() && values[VIGNETTE].y <= 0));
	if (!dark) return true;
	if (material.blend != Blend::None) return material.blend == Blend::Multiply;
	const Vec4 floor = values[FLOOR];
	const Color& cleared = camera.background;
	return material.depth == Depth::Write || camera.clear != Camera::Clear::Color ||
		   !Near(Vec3{floor.x, floor.y, floor.z}, Vec3{cleared.r, cleared.g, cleared.b});
}

void DrawList::Collect(const Camera& camera) {
	foundPlaces_.clear();
	places_.clear();
	found_.clear();
	calls_.clear();
	AddRenderers(camera);
	Merge();
	AddCanvases(camera);
}

void DrawList::AddRenderers(const Camera& camera) {
	const Vec3 eye = camera.Owner().Position(), ahead = camera.Owner().Forward();
	const Frustum frustum(camera.View());
	for (Renderer* renderer : Renderer::All()) {
		const SceneObject& owner = renderer->Owner();
		if (renderer->IsLeaving() || renderer->IsOnCanvas() || !(camera.cullingMask & Layers::Mask(owner.layer)) ||
			renderer->materials.empty())
			continue;
		Mesh* mesh = renderer->DrawnMesh();
		if (!mesh || mesh->VertexCount() == 0) continue;

		const int place = int(foundPlaces_.size());
		Mat4 bones[2];
		const bool hasBones = renderer->BonePlaces(bones);
		float distance = 0;
		if (hasBones) {
			foundPlaces_.push_back(PlaceOf(bones[0], eye));
			foundPlaces_.push_back(PlaceOf(bones[1], eye));
		} else {
			const Place here = PlaceOf(owner.ToWorld(), eye);
			const Vec3 centre = PointAt(here, mesh->bounds.center);
			const bool bounded = SquaredLength(mesh->bounds.extents) > 0;
			const Vec3 extents = Extents(here, mesh->bounds.extents);
			if (bounded && !frustum.Touches(centre, extents)) continue;
			distance = Length(centre);
			const float furthest = camera.layerDistances[owner.layer & 31];
			if (bounded && furthest > 0 && Dot(ahead, centre) - Length(extents) > furthest) continue;
			foundPlaces_.push_back(here);
		}
		for (int i = 0; i < int(renderer->materials.size()); i++) {
			const Ref<Material>& material = renderer->materials[i];
			if (Alive(material) && !material->hidden && CanBeSeen(*material, camera))
				Add({mesh, material.Get(), nullptr, std::min(i, mesh->SubMeshCount() - 1), place, 1, hasBones},
					distance);
		}
	}
}

void DrawList::Add(const DrawCall& call, float distance) {
	const Material& material = *call.material;
	uint64_t order = uint64_t(std::clamp(material.queue, 0, 0x1fff)) << 51;
	const uint64_t mesh = call.mesh->SerialNumber() & 0xffff;
	if (material.depth == Depth::Write && material.blend == Blend::None) {
		// Steps of a quarter of the distance: near enough to front to back, and equal things stay together.
		const uint64_t step = std::bit_cast<uint32_t>(distance + 1) >> 21 & 0xff;
		order |= step << 43 | uint64_t(material.program) << 32 | mesh << 16 | (material.SerialNumber() & 0xffff);
	} else {
		const Ref<Texture>& light = material.Textures()[0];
		const uint64_t texture = light == nullptr ? 0 : light->SerialNumber() & 0xffff;
		order |= uint64_t(material.program) << 43 | texture << 27 | mesh << 11 | (material.SerialNumber() & 0x7ff);
	}
	order_.push_back({order, int(found_.size())});
	found_.push_back(call);
}

void DrawList::Merge() {
	std::sort(order_.begin(), order_.end());
	for (const auto& [order, index] : order_) {
		DrawCall call = found_[index];
		const int from = call.firstPlace, count = call.bones ? 2 : 1;
		DrawCall* last = calls_.empty() ? nullptr : &calls_.back();
		const bool more = last && last->mesh == call.mesh && last->subMesh == call.subMesh &&
						  last->bones == call.bones && LooksSame(*last->material, *call.material);
		call.firstPlace = int(places_.size());
		places_.insert(places_.end(), foundPlaces_.begin() + from, foundPlaces_.begin() + from + count);
		if (more)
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
		calls_.push_back({item.mesh, item.material, item.texture, item.subMesh, int(places_.size()), 1, false});
		places_.push_back(PlaceOf(item.toWorld, eye));
	}
}

bool LooksSame(const Material& a, const Material& b) {
	if (&a == &b) return true;
	return a.program == b.program && a.blend == b.blend && a.depth == b.depth && a.cullBack == b.cullBack &&
		   a.Textures() == b.Textures() &&
		   std::memcmp(a.Values().data(), b.Values().data(), sizeof(Vec4) * Property::SHADER_VALUES) == 0;
}
