#pragma once

#include "engine/render/Texture.h"

class Camera;

// Six square faces around a point, in the order +x, -x, +y, -y, +z, -z. A shader looks it up by direction through a
// `samplerCube` named `cube`. The faces are stored one after the other, each from its top row down, so any other use
// sees a 2D strip. As an asset it is an empty map, one line in a .cubemap file: `cubemap size=64`.
class CubeMap : public Texture {
public:
	static constexpr int FACES = 6;
	enum FaceMask { East = 1, West = 2, Top = 4, Down = 8, North = 16, South = 32, All = 63 };

	explicit CubeMap(int size) : Texture(size, FACES * std::max(size, 1)) {}
	static Quat FaceRotation(int face); // of a camera that sees this face

	// Changes take effect with Apply.
	void SetFace(int face, std::span<const Color32> pixels);
	// Blends the `width` texels along every edge with those across it, until both sides of the edge are equal.
	void SmoothEdges(int width);
	Color Lookup(Vec3 direction) const; // the nearest texel

	// Renders the faces in `faceMask` from the camera's position, and applies them. The camera is left as it was.
	void RenderFaces(Camera& camera, int faceMask = All);

protected:
	void OnEnd() override;

private:
	friend class GpuUploads;

	GpuNames gpuCube_;
	uint32_t uploadedVersion_ = 0;
};
