#include "extras/math/TextureCoordinates.h"

#include "math/ExtensionsVectors.h"

namespace ZELSpace {

std::vector<Vec2> CalculateCubicUV(std::span<const Vec3> vertices, std::span<const Vec3> normals) {
	std::vector<Vec2> uvs;
	for (size_t i = 0; i < vertices.size(); i++) {
		const Vec3 v = vertices[i], n = ExtensionsVectors::Abs(normals[i]);
		const bool isSide = n.x > n.y && n.x > n.z;
		const bool isFlat = n.y > n.z && n.y > n.x;
		uvs.push_back(isSide ? Vec2{v.z, v.y} : isFlat ? Vec2{v.x, v.z} : Vec2{v.x, v.y});
	}
	return uvs;
}

} // namespace ZELSpace

namespace Stuff {

Vec4 tformPixels2Texels(int textureWidth, int textureHeight, Vec4 pixels) {
	const float w = float(textureWidth), h = float(textureHeight);
	return {(pixels.x - 0.5f) / w, 1 - (pixels.w + 0.5f) / h, (pixels.z + 1.5f) / w, 1 - (pixels.y - 1.5f) / h};
}

} // namespace Stuff
