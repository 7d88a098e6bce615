#pragma once

#include "engine/base/Math.h"
#include "engine/render/GpuNames.h"

#include <unordered_map>

struct LightProfile;
class Mesh;
class RenderTexture;
class Texture;

// Brings meshes and textures to the graphics card when they are first drawn, and after that what changed of them.
class GpuUploads {
public:
	GpuUploads() : waste_(std::make_shared<GpuWaste>()) {}
	~GpuUploads() { Sweep(); }

	void Sweep(); // gives back what nobody uses any more

	void Refresh(Mesh& mesh); // hands over what has changed
	// Makes the mesh the one that is drawn. False when it has nothing to draw there.
	struct Part {
		int first = 0, count = 0; // corners
		bool wide = false;        // 32 bits each
	};
	bool Use(Mesh& mesh, int subMesh, Part& part);
	void Use(const Texture& texture, int unit);
	void UseMixed(const LightProfile& lights, int unit); // a texture of its own, made at the first use
	uint32_t FrameBuffer(const RenderTexture& texture);

private:
	bool Adopt(GpuNames& names); // true when this driver context knows nothing of it yet
	void Upload(Mesh& mesh);
	void UploadTriangles(Mesh& mesh);
	void Upload(Texture& texture);
	void Upload(const LightProfile& profile);

	std::shared_ptr<GpuWaste> waste_;
	struct Mixed {
		GpuNames names;
		uint32_t version = 0, lastUse = 0;
	};
	std::unordered_map<uint64_t, Mixed> mixed_; // by the two textures
	uint32_t frame_ = 0;
	std::vector<Color> level_;
};
