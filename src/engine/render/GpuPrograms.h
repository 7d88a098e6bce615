#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <string_view>
#include <vector>

class Camera;
class GpuUploads;
class Material;
class Texture;

// The GL shader programs. Each is compiled when a material first needs it.
class GpuPrograms {
public:
	GpuPrograms();
	~GpuPrograms();

	void Begin(const Camera& camera, const Mat4& viewProjection);
	void Use(const Material& material, const Texture* overrideTexture, GpuUploads& uploads);
	void CompileVariantsOf(std::string_view name);
	bool AreAllCompiled() const;

private:
	struct Program {
		uint32_t name = 0;
		int view, backwards, viewRight, viewUp, values, litFrom;
		bool reads[4]; // per texture unit
		bool readsCube, readsLayers;
		uint32_t pass = 0; // the Begin call whose camera uniforms it holds
		bool tried = false;
	};
	Program& Get(int program);

	std::vector<Program> programs_;
	uint32_t pass_ = 0;
	const Camera* camera_ = nullptr;
	Mat4 viewProjection_;
	Vec4 backwards_;
	Vec3 right_, up_;
};
