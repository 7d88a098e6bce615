#pragma once

#include "mesh/EngMesh.h"

// Draws one laser: binds a scene object to the shared capsule mesh and owns the two bones that stretch it.
class BoneLaserRenderer {
public:
	// May be called again to recolor the laser; the bones and the material are reused.
	void Init(const Ref<SceneObject>& obj, ColorSet color);
	ColorSet Color() const { return myColor; }

	void FastShow() { umesh.Show(); }
	void FastHide() { umesh.Hide(); }
	void UpdateBones(Vec3 w0, Vec3 w1, Quat r0, Quat r1);

	// Frees the material and removes the renderer from the scene object.
	void forceClear();

	// A bone's y scale is the beam's half-width at that end, its z scale the length of the cap.
	Ref<SceneObject> boneStart, boneEnd;

private:
	bool HasBones() const;
	void createBoneObjects();

	Ref<SceneObject> myobj;
	EngMesh umesh;
	ColorSet myColor = ColorSet::Brown;
};
