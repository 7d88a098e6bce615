#pragma once

#include "game/rims/LerperBaker.h"
#include "game/rims/VisualSetup.h"
#include "mesh/EngMesh.h"
#include "mesh/MeshData.h"

// Draws one strip of light on one bit of the tunnel. Each frame it walks the bit's path, places a ring of the strip's
// shape every few metres, close together near the player and far apart in the distance, and joins them.
class Rim_Renderer {
public:
	explicit Rim_Renderer(SceneObject& group);

	void SetupRim2GroupRendering(const CountedRef<VisualSetup>& setup);
	bool UpdateMeshVisiblity(); // hidden and false while the shape has no points
	void Hide() { umesh_.Hide(); }
	void HideAndRecycle();

	// From the lerper's place to the end of the strip.
	void RenderFromLerperTo1_AndShowOrHide_T(const Lerper& lerp, LerpBakerCache& bakers, bool isAmbientBit);

private:
	struct Fades {
		bool in, out;
	};
	Fades CheckFadeTypes(const WorldBit& bit);
	void Sample(LerperBaker::StoredData& store, const Lerper& lerp, Fades fades) const;
	void UpdateGeometry(const LerperBaker::StoredData& store, bool isAmbientBit);
	void JoinLastBit(const WorldBit& bit);
	void WriteRing(size_t ring, const LerperBaker::StoredLerp& sample, Vec2 uv, float metersAhead);
	void CalcNormals(size_t rings);
	void AddAmbientLight() const;

	CountedRef<VisualSetup> setup_;
	EngMesh umesh_;
	MeshData data_;
	bool isJustCreated_ = false;  // nothing was sent yet
	bool continuesOther_ = false; // that of the bit before
	Ref<SceneObject> object_;
	std::vector<Vec3> ring_;     // of the current sample
	std::vector<Vec2> flatRing_; // the same in the cross-section
};
