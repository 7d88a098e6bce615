// Full-screen flashes: flat glowing meshes in front of the camera. Each is built once, when first shown or hidden;
// after that a ScreenEffectAnimator only changes three shader values.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Camera.h"
#include "mesh/EngMesh.h"
#include "palette/CurveTypes.h"

class ScreenEffect_Base : public EngBehavior {
	COMPONENT(ScreenEffect_Base, EngBehavior)

public:
	virtual void UpdateValues(float /*radius*/, float /*thickness*/, float /*brightness*/) {}
	void SetLocation(Vec2 center) { centerLocation = center; } // local x and y, applied by show()
	void show();
	void hide();

protected:
	// Fills the indices, vertices and UVs. The second UV set holds the direction in which thickness moves a vertex.
	virtual void requestedMeshNow(MeshData& /*mesh*/) {}
	// The UpdateValues of animated effects: hides the effect while it has no radius or no brightness.
	void Animate(float radius, float thickness, float brightness);

	// One end of a line, with the unit vector across the line there.
	struct LineEnd {
		Vec3 center, across;
	};
	// Six vertices: edge, center and edge at one end, then the same backwards at the other.
	static void AddLine(MeshData& mesh, const LineEnd& from, const LineEnd& to, float halfWidth);

	Ref<Camera> alignToCamera; // if null, the nearest camera above
	ColorSet color = ColorSet::Brown;
	LightningCurve curve = LightningCurve::Laser1;
	EngMesh umesh;

private:
	void init();

	Vec2 centerLocation;
	bool isInitialized = false;
};

// Radial streaks around a circle of radius 1.
class ScreenEffect_Streaks : public ScreenEffect_Base {
	COMPONENT(ScreenEffect_Streaks, ScreenEffect_Base)

public:
	void UpdateValues(float radius, float thickness, float brightness) override {
		Animate(radius, thickness, brightness);
	}

private:
	void requestedMeshNow(MeshData& mesh) override;

	int streakCount = 10, blobSegments = 8;
	float streakWidth = 1, streakStretch = 1;
	float blobMidLerp = 0.5f; // where a streak is brightest, from its inner to its outer tip
};

// A shock wave of concentric rings.
class ScreenEffect_Wave : public ScreenEffect_Base {
	COMPONENT(ScreenEffect_Wave, ScreenEffect_Base)

public:
	void UpdateValues(float radius, float thickness, float brightness) override {
		Animate(radius, thickness, brightness);
	}

private:
	void requestedMeshNow(MeshData& mesh) override;

	int ringCount = 10;
	float minRadius = 0.2f, maxRadius = 1;
	int minSubdivision = 20, maxSubdivision = 40;
	float lineWidth = 0.07f;
	// Factors, from the innermost ring out.
	MathCurve radiusMode = MathCurve::Linear;
	MathCurve lineWidthMode = MathCurve::Linear;
};
