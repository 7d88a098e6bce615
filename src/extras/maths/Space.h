#pragma once

#include "engine/base/Math.h"
#include "maths/collision/PlanesAndBoxes.h"

#include <array>
#include <span>
#include <vector>

class Camera;
class Mesh;
class SceneObject;

// Volumes, views and triangles in space that nothing in the game asks for yet.

struct FrustumSimple {
	std::array<Vec3, 8> corners; // in the order of CullingFrustum

	FrustumSimple(Vec3 position = {}, Quat orientation = {}, float fov = 45, float nearClipPlane = 0.1f,
				  float farClipPlane = 10, float aspect = 1);
	Vec3 operator[](int index) const { return corners[index >= 1 && index <= 7 ? index : 0]; }
};

// Where an upright view without perspective ends, in the same order.
std::array<Vec3, 8> calculateFrustumCornersOrthographic(const Camera& camera);

struct CullingCone {
	bool initialized = false;
	float nearDistance = 0, farDistance = 0, spreadAngle = 0;
	Vec3 lastPos, leftVector, rightVector; // its edges in the world
	Quat lastRot;

	void Update(Vec3 position, Quat orientation, float _spreadAngle, float _nearClipPlane, float _farClipPlane);
};

struct CullingCylinder {
	bool initialized = false;
	float nearDistance = 0, farDistance = 0, downPitch = 0, upPitch = 0, spreadAngle = 0;
	Vec3 lastPos, topVector, downVector, leftVector, rightVector; // its edges in its own frame
	Quat lastRot;

	void Update(Vec3 position, Quat orientation, float _downAngle, float _upAngle, float _spreadAngle,
				float _nearClipPlane, float _farClipPlane);
};

namespace PlanesAndBoxes {

// A box that reaches `extents` against a plane that lies `planeDistanceInv` in front of its middle.
PlaneResult testPlaneAABB_fast(Vec3 normal, float planeDistanceInv, Vec3 extents);
PlaneResult testPlaneAABB2(Vec3 normal, float planeDistanceInv, Vec3 extents, float padding);

}

namespace ZELSpace {

Vec3 CalcNormalFor3Points(Vec3 center, Vec3 left, Vec3 right);

// What a camera sees at its near and its far plane: from bottom left against the clock.
void CalcFrustumCorners(const Camera& cam, std::array<Vec3, 4>& nearCorners, std::array<Vec3, 4>& farCorners);
Bounds CalcFrustumBounds(const Camera& cam);

// Texture coordinates as if the body stood in a box whose sides carry the texture.
std::vector<Vec2> CalculateCubicUV(std::span<const Vec3> vertices, std::span<const Vec3> normals);

}

namespace Stuff {

inline constexpr double InchInCm = 2.54;

float SteeringGammaValue(float val); // small values stay, larger ones bend towards 0

// The part of the view that a body covers; false when it lies outside or too close.
bool CalcOnScreenBox(const Camera& cam, const SceneObject& obj, const Bounds& bounds, Rect& rect);
bool getViewportRectangle(const SceneObject& obj, const Bounds& bounds, Rect& rect); // for the game's own camera
bool GetGUIRectangle(const SceneObject& obj, const Mesh& sharedMesh, Rect& rect);

// Where a ray meets a triangle; `coords` are the shares of its third and second corner.
bool IntersectRayQuad(Vec3 origin, Vec3 direction, std::span<const Vec3, 3> tri, Vec3& hit, Vec2& coords);

// Texture coordinates of a rectangle of pixels (left, top, right, bottom) counted from the top.
Vec4 tformPixels2Texels(int textureWidth, int textureHeight, Vec4 pixels);
constexpr bool isOverUnitPlane(Vec2 p) { return p.x >= 0 && p.x < 1 && p.y >= 0 && p.y < 1; }

// Whether one side is nearly as long as the other two.
bool IsThin(Vec3 p0, Vec3 p1, Vec3 p2);

// A triangle in space, asked from above.
struct triangle3D {
	Vec3 p0, p1, p2;

	bool get2DPointOnTriangle(Vec2 point, Vec2& st) const; // the point is (x, z)
	Vec3 point3DByCoords(float s, float t) const { return p0 + (p1 - p0) * s + (p2 - p0) * t; }
};

}
