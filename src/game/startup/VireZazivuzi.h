#pragma once

#include "engine/frame/Schedule.h"
#include "engine/render/MeshRenderer.h"

// The star streaks between the typed logo and the tunnel. They grow from the plane z = 0 towards the camera; asked to
// animate out, they brighten while the camera flies through them, and then their scene is unloaded.
class VireZazivuzi : public Component {
	COMPONENT(VireZazivuzi, Component)

public:
	static void DoAnimateOutNow(); // a second call, or one without streaks, sets HasFinished at once
	static bool HasFinished();     // at full brightness or flown through, whichever comes first

private:
	struct StarData {
		Vec3 startPos;
		Vec3 right;          // across the streak
		float strechNow = 0; // its length; negative until it appears
	};

	void OnEnabled() override;
	void OnDisabled() override;
	void OnFrame() override;
	void CreateStars();
	StarData NewStar() const;
	float NewBrightness(const StarData& star) const;
	Routine FlyOut();
	Routine Brighten();

	int starCount = 100;
	float starWidth = 0.15f; // half of it
	float randomScale = 50;  // radial spread
	float vignettingScale = 0.15f, vignettingGamma = 1.4f;
	float startDistance = -40; // the lowest initial length
	float brightness = 1;      // at the end of the fly-out
	float initSpeed = 10;      // growth per second
	float flyOutSpeedUp = 30;  // the camera's acceleration
	Ref<Material> starMaterial;
	Ref<MeshFilter> meshFilter;
	Ref<MeshRenderer> meshRenderer;
	std::string sceneNameToUnload;
	Ref<SceneObject> camTForm; // carries the camera, at a negative z

	std::vector<StarData> stars;
	Ref<Material> clonedMaterial;
	Ref<Mesh> mesh_;
	std::vector<Vec3> vertices_;
};
