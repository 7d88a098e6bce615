/*
 * Works out where views end in space, how much of the screen a body covers, and how rays, points
 * and planes lie against triangles and boxes. The free functions keep no state: they read a
 * camera, an object or plain vectors and return a result or fill the references they are given.
 * The two culling volumes instead hold what their last Update wrote. GetGUIRectangle passes a
 * mesh's bounds to getViewportRectangle, which adds the game's camera and leaves the work to
 * CalcOnScreenBox.
 */
#include "extras/maths/Space.h"

#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "geometry2d/Triangle2D.h"
#include "maths/ExtensionsVectors.h"
#include "maths/MathHelpers.h"
#include "maths/ZELVectors.h"
#include "maths/collision/CullingFrustum.h"
#include "maths/collision/ZELSpace.h"
#include "persistence/GameRuntimeSetup.h"

FrustumSimple::FrustumSimple(Vec3 position, Quat orientation, float fov, float nearClipPlane, float farClipPlane,
							 float aspect)
	: corners(CullingFrustum::calculateFrustumCornersPerspective(position, orientation, fov, nearClipPlane,
																 farClipPlane, aspect)) {}

std::array<Vec3, 8> calculateFrustumCornersOrthographic(const Camera& camera) {
	const Vec3 right = camera.Owner().Right() * (camera.size * camera.Aspect()), up = camera.Owner().Up() * camera.size;
	std::array<Vec3, 8> corners;
	for (int i = 0; i < 8; i++) {
		const float depth = i < 4 ? camera.farPlane : camera.nearPlane;
		// Gives bottom left, top left, top right, bottom right for i % 4 from 0 to 3, first at the
		// far plane, then at the near one.
		const bool isTop = i % 4 == 1 || i % 4 == 2, isRight = i % 4 >= 2;
		corners[i] = camera.Owner().Position() + camera.Owner().Forward() * depth + (isTop ? up : -up) +
					 (isRight ? right : -right);
	}
	return corners;
}

// The values follow the order of the fields, so a field moved in the struct must move here too.
void CullingCone::Update(Vec3 position, Quat orientation, float _spreadAngle, float _nearClipPlane,
						 float _farClipPlane) {
	*this = {true,
			 _nearClipPlane,
			 _farClipPlane,
			 _spreadAngle,
			 position,
			 orientation * ZELVectors::AngleToVectorXZ(-_spreadAngle),
			 orientation * ZELVectors::AngleToVectorXZ(_spreadAngle),
			 orientation};
}

// Unlike in the cone, the edges aren't turned by the orientation, so a world point must be brought
// into this frame before it is compared with them. The angles come down first, the vectors top
// first.
void CullingCylinder::Update(Vec3 position, Quat orientation, float _downAngle, float _upAngle, float _spreadAngle,
							 float _nearClipPlane, float _farClipPlane) {
	*this = {true,
			 _nearClipPlane,
			 _farClipPlane,
			 _downAngle,
			 _upAngle,
			 _spreadAngle,
			 position,
			 ZELVectors::AngleToVectorYZ(_upAngle),
			 ZELVectors::AngleToVectorYZ(_downAngle),
			 ZELVectors::AngleToVectorXZ(-_spreadAngle),
			 ZELVectors::AngleToVectorXZ(_spreadAngle),
			 orientation};
}

namespace PlanesAndBoxes {

PlaneResult testPlaneAABB_fast(Vec3 normal, float planeDistanceInv, Vec3 extents) {
	const float reach = Dot(extents, ExtensionsVectors::Abs(normal));
	// A box that straddles the plane counts as Front here.
	return reach < planeDistanceInv ? PlaneResult::Behind : PlaneResult::Front;
}

PlaneResult testPlaneAABB2(Vec3 normal, float planeDistanceInv, Vec3 extents, float padding) {
	const float reach = Dot(extents, ExtensionsVectors::Abs(normal));
	// With a reach of 1 and a plane at 1.5, a padding of 0.2 gives Behind; 0.6 lowers the limit to
	// 0.9 and gives Intersect.
	if (reach < planeDistanceInv - padding) return PlaneResult::Behind;
	return -reach <= planeDistanceInv ? PlaneResult::Intersect : PlaneResult::Front;
}

}

namespace ZELSpace {

Vec3 CalcNormalFor3Points(Vec3 center, Vec3 left, Vec3 right) { return TriangleNormal(center, left, right); }

void CalcFrustumCorners(const Camera& cam, std::array<Vec3, 4>& nearCorners, std::array<Vec3, 4>& farCorners) {
	const Vec2 view[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
	for (int i = 0; i < 4; i++) {
		nearCorners[i] = cam.FromViewport({view[i].x, view[i].y, cam.nearPlane});
		farCorners[i] = cam.FromViewport({view[i].x, view[i].y, cam.farPlane});
	}
}

Bounds CalcFrustumBounds(const Camera& cam) {
	std::array<Vec3, 4> nearCorners, farCorners;
	CalcFrustumCorners(cam, nearCorners, farCorners);
	// Starts as a point on a real corner, so that the world's origin doesn't slip into the box.
	Bounds bounds{nearCorners[0], {}};
	for (int i = 0; i < 4; i++) {
		bounds.Include(nearCorners[i]);
		bounds.Include(farCorners[i]);
	}
	return bounds;
}

std::vector<Vec2> CalculateCubicUV(std::span<const Vec3> vertices, std::span<const Vec3> normals) {
	std::vector<Vec2> uvs;
	for (size_t i = 0; i < vertices.size(); i++) {
		const Vec3 v = vertices[i], n = ExtensionsVectors::Abs(normals[i]);
		// Both tests are strict, so a normal that leans equally to x and y, such as (0.7, 0.7, 0),
		// falls through to the x, y projection.
		const bool isSide = n.x > n.y && n.x > n.z, isFlat = n.y > n.z && n.y > n.x;
		uvs.push_back(isSide ? Vec2{v.z, v.y} : isFlat ? Vec2{v.x, v.z} : Vec2{v.x, v.y});
	}
	return uvs;
}

}

namespace Stuff {

float SteeringGammaValue(float val) {
	// The power is taken of the size and the sign put back after, because a negative base with a
	// broken exponent has no real result: -0.5 gives about -0.177.
	const float size = std::abs(val), bent = size > 0.05f ? Pow(size, 2.5f) : size;
	return val < 0 ? -bent : bent;
}

bool CalcOnScreenBox(const Camera& cam, const SceneObject& obj, const Bounds& bounds, Rect& rect) {
	OOBB_3D_Thin box(bounds.Min());
	box.Update_FAST(bounds.Max());
	OOBB_3D_Thin seen;
	for (int i = 0; i < 8; i++) {
		const Vec3 corner = cam.ToViewport(TransformPoint(obj.ToWorld(), box.getCornerByIndex(i)));
		// Replaces the empty box by the first corner, so that its default ends don't count.
		if (i == 0) seen = OOBB_3D_Thin(corner);
		seen.Update_FAST(corner);
	}
	rect = {seen.Min.x, seen.Min.y, seen.Width(), seen.Height()};
	// The rectangle isn't cut to the view and is filled even on false. One corner nearer than the
	// near plane is enough to refuse the body.
	return seen.Max.y >= 0 && seen.Min.y <= 1 && seen.Min.x <= 1 && seen.Max.x >= 0 && seen.Min.z >= cam.nearPlane;
}

bool getViewportRectangle(const SceneObject& obj, const Bounds& bounds, Rect& rect) {
	return CalcOnScreenBox(*GameRuntimeSetup::gameCamera(), obj, bounds, rect);
}
bool GetGUIRectangle(const SceneObject& obj, const Mesh& sharedMesh, Rect& rect) {
	return getViewportRectangle(obj, sharedMesh.bounds, rect);
}

bool IntersectRayQuad(Vec3 origin, Vec3 direction, std::span<const Vec3, 3> tri, Vec3& hit, Vec2& coords) {
	hit = {};
	coords = {};
	const Vec3 u = tri[1] - tri[0], v = tri[2] - tri[0], normal = Cross(u, v);
	const float approach = Dot(normal, direction), distance = -Dot(normal, origin - tri[0]) / approach;
	// A ray along the plane has divided by zero above, but this returns before that distance is
	// used.
	if (approach == 0 || distance < 0) return false;
	hit = origin + direction * distance;
	const Vec3 w = hit - tri[0];
	const float uu = Dot(u, u), uv = Dot(u, v), vv = Dot(v, v), wu = Dot(w, u), wv = Dot(w, v);
	const float d = uv * uv - uu * vv;
	if (d == 0) return false;
	// For the corners (0,0,0), (1,0,0), (0,1,0) and a hit at (0.25, 0.5, 0) this gives (0.5,
	// 0.25): the third corner's share comes first.
	coords = {(uv * wu - uu * wv) / d, (uv * wv - vv * wu) / d};
	return coords.y >= 0 && coords.y <= 1 && coords.x >= 0 && coords.x + coords.y <= 1;
}

Vec4 tformPixels2Texels(int textureWidth, int textureHeight, Vec4 pixels) {
	const float w = float(textureWidth), h = float(textureHeight);
	// The result runs left, bottom, right, top, as v counts from below. In a texture of 100 by
	// 100, (10, 20, 30, 40) becomes (0.095, 0.595, 0.315, 0.815).
	return {(pixels.x - 0.5f) / w, 1 - (pixels.w + 0.5f) / h, (pixels.z + 1.5f) / w, 1 - (pixels.y - 1.5f) / h};
}

bool IsThin(Vec3 p0, Vec3 p1, Vec3 p2) {
	const float a = Distance(p1, p0), b = Distance(p2, p1), c = Distance(p0, p2);
	return MathHelpers::SimilarFloats(0.03f, a, b + c) || MathHelpers::SimilarFloats(0.03f, b, a + c) ||
		   MathHelpers::SimilarFloats(0.03f, c, a + b);
}

bool triangle3D::get2DPointOnTriangle(Vec2 point, Vec2& st) const {
	return Triangle2D({p0.x, p0.z}, {p1.x, p1.z}, {p2.x, p2.z}).get2DPointOnTriangle(point, st);
}

}
