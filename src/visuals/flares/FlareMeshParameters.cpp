/*
 * Builds a flat flare mesh from a recipe. createFlare empties the buffers, lets one generator
 * write vertices, lighting UVs and triangles, then squeezes the shape, clones it and finally turns
 * and scales the whole. The generators compute indices from zero, so they need an empty mesh, and
 * the order of the later steps decides what each setting acts on.
 */
#include "visuals/flares/FlareMeshParameters.h"

#include "engine/base/Random.h"
#include "engine/objects/Describe.h"
#include "math/ExtensionsVectors.h"
#include "math/ZELVectors.h"
#include "mesh/MeshData.h"
#include "palette/LightingUV.h"
#include "visuals/flares/FlareGenerator.h"

DESCRIBE(FlareMeshParameters,
		 (refName, meshType, streakCount, globalScale, streakLength, midLength, midPointLocationLerpInStreak,
		  brightestUVScale, middleUVScale, randomGenerator1, effectMinMaxValues, angleOffset, squeeze, cloneCount,
		  cloneDistance, cloneRandomRotationRange),
		 ())

namespace {
using ZELVectors::AngleToVectorXY;

void AddVertex(MeshData& mesh, Vec2 position, float profile) {
	mesh.verts.push_back(ExtensionsVectors::ToVector3XY(position, 0));
	mesh.uv1_2.push_back(VisualHelpers::CalcLightingUV(profile));
}

void AddTriangles(MeshData& mesh, std::initializer_list<int> indices) {
	mesh.indices.insert(mesh.indices.end(), indices);
}

// Each streak is a kite from the center with four vertices of its own: notch, middle, other notch,
// tip. With 4 streaks the step is 90 degrees, so the notches lie 45 degrees to either side, and
// neighbors place theirs on the same spot.
void genStar(MeshData& mesh, const FlareSettings& star) {
	AddVertex(mesh, {}, star.brightestUVScale);
	const float step = 360.0f / float(star.streakCount);
	for (int k = 0; k < star.streakCount; ++k) {
		const float angle = step * float(k);
		const float length = star.streakLength * Random::Range(star.randomGenerator1.x, star.randomGenerator1.y);
		const Vec2 tip = AngleToVectorXY(angle) * length;
		// Read before the four vertices are added, so v is the first notch and v + 3 the tip.
		const int v = mesh.VertexCount();
		AddVertex(mesh, AngleToVectorXY(angle + step / 2) * star.midLength, 0);
		AddVertex(mesh, tip * Clamp01(star.midPointLocationLerpInStreak), star.middleUVScale);
		AddVertex(mesh, AngleToVectorXY(angle - step / 2) * star.midLength, 0);
		AddVertex(mesh, tip, 0);
		AddTriangles(mesh, {0, v + 1, v, 0, v + 2, v + 1, v + 2, v + 3, v + 1, v + 1, v + 3, v});
	}
}

void genRing(MeshData& mesh, const FlareSettings& ring) {
	const int count = ring.streakCount;
	for (int k = 0; k < count; ++k) {
		const Vec2 direction = AngleToVectorXY(360.0f / float(count) * float(k));
		const Vec2 inner = direction * ring.effectMinMaxValues.x;
		const Vec2 outer = direction * ring.effectMinMaxValues.y;
		AddVertex(mesh, outer, 0);
		AddVertex(mesh, Lerp(inner, outer, ring.midPointLocationLerpInStreak), ring.brightestUVScale);
		AddVertex(mesh, inner, 0);
		// Each segment has three vertices: outer, middle, inner. The modulo closes the ring: with
		// 8 segments the last has v = 21 and next = 0.
		const int v = 3 * k, next = 3 * ((k + 1) % count);
		AddTriangles(mesh, {next, next + 1, v, v, next + 1, v + 1, v + 1, next + 1, v + 2, v + 2, next + 1, next + 2});
	}
}

void genCircle(MeshData& mesh, const FlareSettings& circle) {
	AddVertex(mesh, {}, circle.brightestUVScale);
	const int count = circle.streakCount;
	for (int k = 0; k < count; ++k) {
		const Vec2 outer = AngleToVectorXY(360.0f / float(count) * float(k)) * circle.effectMinMaxValues.y;
		AddVertex(mesh, outer * Clamp01(circle.midPointLocationLerpInStreak), circle.middleUVScale);
		AddVertex(mesh, outer, 0);
		// Vertex 0 is the center, hence the 1. With 8 segments the last has v = 15 and next = 1.
		const int v = 1 + 2 * k, next = 1 + 2 * ((k + 1) % count);
		AddTriangles(mesh, {0, v, next, next, v, next + 1, next + 1, v, v + 1});
	}
}

// Moves the shape away from the center and repeats it around the circle.
void AddClones(MeshData& mesh, const FlareSettings& settings) {
	const int vertexCount = mesh.VertexCount();
	const int indexCount = mesh.IndicesCount();
	const Vec3 offset{0, settings.cloneDistance, 0};
	const Vec2 twistRange = settings.cloneRandomRotationRange;
	for (int copy = 1; copy <= settings.cloneCount; ++copy) {
		// The original takes one place on the circle too: 2 clones stand at 120 and 240 degrees
		// from it.
		const Quat orbit = AngleAxis(float(copy) * 360 / float(settings.cloneCount + 1), Vec3::Forward);
		const Quat twist = AngleAxis(Random::Range(twistRange.x, twistRange.y), Vec3::Forward);
		for (int i = 0; i < vertexCount; ++i) {
			mesh.verts.push_back(orbit * (twist * mesh.verts[i] + offset));
			mesh.uv1_2.push_back(mesh.uv1_2[i]);
		}
		for (int i = 0; i < indexCount; ++i) mesh.indices.push_back(mesh.indices[i] + copy * vertexCount);
	}
	// The original moves last, because the copies are made from its centered vertices.
	for (int i = 0; i < vertexCount; ++i) mesh.verts[i] += offset;
}
} // namespace

void createFlare(MeshData& mesh, const FlareSettings& settings) {
	mesh.indices.clear();
	mesh.verts.clear();
	mesh.uv1_2.clear();
	switch (settings.meshType) {
	case FlareSettings::MeshType::Ring: genRing(mesh, settings); break;
	case FlareSettings::MeshType::Circle:
	case FlareSettings::MeshType::Anamorphic: genCircle(mesh, settings); break;
	default: genStar(mesh, settings);
	}
	// Squeezing before cloning flattens each copy along its own axes, not the group as a whole.
	for (Vec3& vertex : mesh.verts) vertex = Scale(vertex, {settings.squeeze.x, settings.squeeze.y, 0});
	if (settings.cloneCount >= 1) AddClones(mesh, settings);

	// This comes after cloning, so globalScale also scales the clone distance.
	const Quat turn = AngleAxis(settings.angleOffset, Vec3::Forward);
	for (Vec3& vertex : mesh.verts)
		vertex = turn * (vertex * (settings.globalScale * FlareGenerator::DebugGlobalScale));
}
