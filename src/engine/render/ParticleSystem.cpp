#include "engine/render/ParticleSystem.h"

#include "engine/frame/Clock.h"
#include "engine/objects/Describe.h"

#include <algorithm>

DESCRIBE(ParticleSystem, (simulationSpeed, fadeSeconds), ())

void ParticleSystem::OnFrame() {
	constexpr float MAX_STEP = 0.05f; // after a stalled frame the particles move on instead of jumping
	const float seconds = std::min(Clock::Delta(), MAX_STEP) * simulationSpeed;
	for (Live& particle : particles_) {
		particle.position += particle.velocity * seconds;
		particle.age += seconds;
	}
	std::erase_if(particles_, [](const Live& particle) { return particle.age >= particle.lifetime; });
}

Mesh* ParticleSystem::DrawnMesh() {
	constexpr Vec2 CORNER_UVS[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
	if (particles_.empty()) return nullptr;
	centers_.clear();
	corners_.clear();
	colors_.clear();
	indices_.clear();
	for (const Live& particle : particles_) {
		const int first = int(centers_.size());
		for (int index : {0, 1, 2, 2, 3, 0}) indices_.push_back(first + index);

		const float fade = fadeSeconds > 0 ? std::min(particle.age, particle.lifetime - particle.age) / fadeSeconds : 1;
		const Color32 color = ToColor32(ToColor(particle.color) * Clamp01(fade));
		const float radians = particle.rotation * DEG_TO_RAD;
		const Vec2 right = Vec2{Cos(radians), Sin(radians)} * particle.size;
		const Vec2 up{-right.y, right.x};
		for (const Vec2 uv : CORNER_UVS) {
			const Vec2 offset = right * (uv.x - 0.5f) + up * (uv.y - 0.5f);
			centers_.push_back(particle.position);
			corners_.push_back({uv.x, uv.y, offset.x, offset.y});
			colors_.push_back(color);
		}
	}
	if (mesh_ == nullptr) mesh_ = New<Mesh>();
	mesh_->SetPositions(centers_);
	mesh_->SetUvs(0, std::span<const Vec4>(corners_));
	mesh_->SetColors(std::span<const Color32>(colors_));
	mesh_->SetTriangles(indices_);
	return mesh_.Get();
}
