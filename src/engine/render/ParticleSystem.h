#pragma once

#include "engine/render/Renderer.h"

struct Particle {
	Vec3 position, velocity; // in the system's local space
	float rotation = 0;      // degrees about the view axis
	float size = 1;
	float lifetime = 1; // seconds
	Color32 color{255, 255, 255, 255};
};

// Camera-facing quads that move in straight lines until their lifetime is over. It emits nothing by itself. Its
// material must use the shader variant "particle".
class ParticleSystem : public Renderer {
	COMPONENT(ParticleSystem, Renderer)

public:
	float simulationSpeed = 1; // 0 freezes the particles
	float fadeSeconds = 0;     // they fade in after their birth, and out before their death

	void Emit(const Particle& particle) { particles_.push_back({particle}); }
	struct Live : Particle {
		float age = 0;
	};
	std::span<const Live> Particles() const { return particles_; }

	Mesh* DrawnMesh() override;

private:
	void OnFrame() override;

	std::vector<Live> particles_;

	// The mesh is built only when a camera draws it. Its buffers are kept, so that this doesn't allocate.
	Ref<Mesh> mesh_;
	std::vector<Vec3> centers_;
	std::vector<Vec4> corners_; // UV, then the offset from the center in the view plane
	std::vector<Color32> colors_;
	std::vector<int> indices_;
};
