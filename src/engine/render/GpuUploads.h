#pragma once

#include "engine/base/Math.h"
#include "engine/render/GpuNames.h"

#include <unordered_map>

struct LightProfile;
class CubeMap;
class Mesh;
class RenderTexture;
class Texture;

// Uploads meshes and textures when they are first drawn, and afterwards whatever has changed in them.
class GpuUploads {
public:
	GpuUploads() : deleteQueue_(std::make_shared<GpuDeleteQueue>()) {}
	~GpuUploads() { Sweep(); }

	void Sweep(); // deletes the GL objects that are no longer used

	void Refresh(Mesh& mesh); // uploads the streams that have changed
	struct DrawRange {
		int first = 0, count = 0; // indices
		bool wide = false;        // 32-bit indices
	};
	// Binds the mesh and returns the sub-mesh's index range. False if there is nothing to draw.
	bool Use(Mesh& mesh, int subMesh, DrawRange& drawn);
	void Use(const Texture& texture, int unit);
	void UseCube(CubeMap& cube, int unit);
	void UseMixed(const LightProfile& lights, int unit); // binds a premixed texture, built on first use
	uint32_t FrameBuffer(RenderTexture& texture);        // holds the finished image
	uint32_t DrawTarget(RenderTexture& texture);         // the same one, unless the texture is multisampled
	void Resolve(RenderTexture& texture);                // from the draw target into the texture

	double lookupSeconds = 0; // CPU time spent building lookup textures, until the caller resets it

private:
	bool Adopt(GpuNames& names); // true if it is new to this GL context
	void Upload(Mesh& mesh);
	void UploadTriangles(Mesh& mesh);
	void Upload(Texture& texture);
	void Upload(const LightProfile& profile);
	void UploadLayers(const LightProfile& profile);

	std::shared_ptr<GpuDeleteQueue> deleteQueue_;
	struct Mixed {
		GpuNames names;
		uint32_t version = 0, lastUse = 0;
	};
	std::unordered_map<uint64_t, Mixed> mixed_; // keyed by the two source textures
	uint32_t frame_ = 0;
	std::vector<Color> level_; // scratch buffers
	std::vector<uint32_t> packed_;
};
