/*
 * Builds the mesh of a full-screen effect once and then animates it through shader values and the
 * object's position. The first show, hide or Animate runs init, which sets up the material and has
 * the subclass fill the mesh in requestedMeshNow. Streaks are blobs around a unit circle, and
 * waves are rings of line segments. Each vertex also carries a direction for widening in its
 * second UV channel.
 */
#include "visuals/effects/ScreenEffects.h"

#include "engine/objects/Describe.h"
#include "math/ExtensionsVectors.h"
#include "math/ZELVectors.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshData.h"
#include "palette/CurveStores.h"
#include "palette/LightingUV.h"
#include "palette/TextureGenerator.h"
#include "visuals/effects/ScreenLayer.h"

DESCRIBE(ScreenEffect_Base, (alignToCamera, color, curve), ())
DESCRIBE(ScreenEffect_Streaks, (streakCount, blobSegments, streakWidth, streakStretch, blobMidLerp), ())
DESCRIBE(ScreenEffect_Wave,
		 (ringCount, minRadius, maxRadius, radiusMode, minSubdivision, maxSubdivision, lineWidth, lineWidthMode), ())

namespace {
const Property RADIUS("_Radius"), THICKNESS("_Thickness");

void AddVertex(MeshData& mesh, Vec3 position, Vec2 uv, Vec3 widening) {
	mesh.verts.push_back(position);
	mesh.uv1_2.push_back(uv);
	mesh.uv2_4.push_back(ExtensionsVectors::ToVector4(widening, 0));
}

// Segment `index` of `count` around the unit circle, clockwise from the top.
Vec3 OnCircle(int index, int count) {
	return ExtensionsVectors::ToVector3XY(ZELVectors::AngleToVectorXY(360.0f / float(count) * float(index)), 0);
}
} // namespace

// Each end gets three vertices across the line. The lighting coordinate is computed from 1 on the
// center line and from 0 on both borders.
void ScreenEffect_Base::AddLine(MeshData& mesh, const LineEnd& from, const LineEnd& to, float halfWidth) {
	const int n = mesh.VertexCount();
	const auto add = [&](const LineEnd& end, float side) {
		AddVertex(mesh, end.center + end.across * (side * halfWidth), VisualHelpers::CalcLightingUV(1 - std::abs(side)),
				  end.across * side);
	};
	for (const float side : {-1.0f, 0.0f, 1.0f}) add(from, side);
	// The far end runs in reverse, so the six vertices go around the outline of the segment.
	for (const float side : {1.0f, 0.0f, -1.0f}) add(to, side);
	// Vertices 1 and 4 lie on the center line: 0, 1, 5 and 5, 1, 4 fill the half on side -1, and
	// 4, 1, 3 and 3, 1, 2 fill the other.
	for (const int offset : {0, 1, 5, 5, 1, 4, 4, 1, 3, 3, 1, 2}) mesh.indices.push_back(n + offset);
}

void ScreenEffect_Base::init() {
	// The flag is raised before the work starts, so a nested call, such as one through hide(),
	// returns at once instead of recursing.
	if (std::exchange(isInitialized, true)) return;
	// show() dereferences the camera, so an effect without an assigned one has to sit below a
	// camera.
	if (alignToCamera == nullptr) alignToCamera = Owner().FindAbove<Camera>();
	umesh.Init(&Owner(), KeshMaterialSetups::GetMaterialRef(KeshMaterialType::ScreenEffect));
	umesh.TrySetValue(KeshMaterial::Property_LaserTexture, TextureGenerator::GetTextureByColor4Type(color, curve));
	umesh.TrySetValue(KeshMaterial::Property_LightingScale, 1.0f);
	umesh.TrySetValue(KeshMaterial::Property_EffectPower, 1.0f);
	umesh.TrySetValue(RADIUS, 1.0f);
	umesh.TrySetValue(THICKNESS, 0.0f);

	MeshData mesh;
	requestedMeshNow(mesh);
	umesh.SetFrom(&mesh, MeshHelper::I_V_UV | MeshHelper::UVs2 | MeshHelper::UploadMesh);
	UpdateValues(0, 0, 0);
}

void ScreenEffect_Base::show() {
	init();
	Owner().SetLocalPosition({centerLocation.x, centerLocation.y, ScreenLayerDepth(*alignToCamera)});
}

void ScreenEffect_Base::hide() {
	init();
	Owner().SetLocalPosition({0, 0, -10}); // behind the camera
}

void ScreenEffect_Base::Animate(float radius, float thickness, float brightness) {
	// Both branches call init, which has to happen before the values below are set on the mesh.
	if (radius <= 0 || brightness <= 0)
		hide();
	else
		show();
	// A curve may dip below 0; the shader gets 0 instead.
	umesh.TrySetValue(KeshMaterial::Property_LightingScale, std::max(brightness, 0.0f));
	umesh.TrySetValue(RADIUS, std::max(radius, 0.0f));
	umesh.TrySetValue(THICKNESS, std::max(thickness, 0.0f));
}

void ScreenEffect_Streaks::requestedMeshNow(MeshData& mesh) {
	for (int streak = 0; streak < streakCount; ++streak) {
		const Quat turn = AngleAxis(360.0f / float(streakCount) * float(streak), Vec3::Forward);
		const int center = mesh.VertexCount();
		// The bright middle lies between the blob's inner and outer tip. With a stretch of 0.3, a
		// blobMidLerp of 0 puts it at 0.7, 0.5 at 1 and 1 at 1.3. The rim's zero UV makes the
		// light fade outwards.
		AddVertex(mesh, turn * Vec3{0, Lerp(1 - streakStretch, 1 + streakStretch, blobMidLerp), 0}, {1, 1}, {});
		for (int i = 0; i < blobSegments; ++i) {
			const Vec3 rim = OnCircle(i, blobSegments);
			// The widening runs only along the streak: 1 at the outer tip, -1 at the inner tip and
			// 0 halfway between them.
			AddVertex(mesh, turn * Vec3{rim.x * streakWidth, rim.y * streakStretch + 1, 0}, {},
					  turn * Vec3{0, rim.y, 0});
			// The modulo closes the fan: with 8 segments the last triangle uses the rim vertices 8
			// and 1.
			mesh.indices.insert(mesh.indices.end(), {center, center + 1 + i, center + 1 + (i + 1) % blobSegments});
		}
	}
}

void ScreenEffect_Wave::requestedMeshNow(MeshData& mesh) {
	umesh.UsedMesh()->MarkUnreadable(); // the largest of the effects: don't keep a CPU copy
	for (int ring = 0; ring < ringCount; ++ring) {
		// A single ring uses t = 0, which avoids a division by zero. Three rings use 0, 0.5 and 1.
		const float t = ringCount > 1 ? float(ring) / float(ringCount - 1) : 0;
		const float radius = Lerp(minRadius, maxRadius, t) * CurveMathStore::GetCurve(radiusMode).Evaluate(t);
		const float width = lineWidth * CurveMathStore::GetCurve(lineWidthMode).Evaluate(t);
		// The segment count is interpolated too, so larger rings can have more segments and still
		// look round.
		const int segments = ToInt(Lerp(float(minSubdivision), float(maxSubdivision), t));
		for (int i = 0; i < segments; ++i) {
			const Vec3 from = OnCircle(i, segments);
			const Vec3 to = OnCircle((i + 1) % segments, segments);
			// On a unit circle a point is also its own outward direction. Neighboring segments
			// share it at their common point, so their borders meet without gaps.
			AddLine(mesh, {from * radius, from}, {to * radius, to}, width);
		}
	}
}
