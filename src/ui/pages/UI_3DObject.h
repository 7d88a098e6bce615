#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RectTransform.h"
#include "visuals/catalog/ClonedMeshInfo.h"
#include "visuals/catalog/VisualSettings.h"

#include <memory>
#include <string>

// Shows a spinning model from the mesh catalog inside its rectangle. Models grow in and shrink out; a new one waits
// for the old one to go. Needs a child that tilts the model, and below that one that spins and scales it.
class UI_3DObject : public EngBehavior {
	COMPONENT(UI_3DObject, EngBehavior)
public:
	enum class AligningMode { Item, Mainmenu, Ignore }; // the tilt: steep, shallow, or as authored

	void SetupNewMesh(std::string_view refname);
	void OnTick(float tick);  // the owner calls it every frame, also while the model shrinks out
	void ClosingOwnerPanel(); // shrinks the model out and forgets it
	void recycleMesh();       // removes it at once

	const ClonedMeshInfo* ShownModel() const { return refClonedMeshInfo.get(); } // null while there is none

protected:
	void OnWake() override;
	void OnStart() override;
	void OnDestroyed() override { recycleMesh(); }

private:
	void createMesh(std::string_view name);
	void Fade();
	void UpdateSize();

	float areaGapScale = 0.9f;
	float fadeInSpeed2 = 0.15f, fadeOutSpeed2 = 0.15f; // seconds
	Vec3 rotationSpeed{0, 100, 0};                     // degrees per second
	AligningMode aligningMode = AligningMode::Item;

	Ref<RectTransform> location3D;
	Ref<SceneObject> orientation3D, pivot3D;
	Quat meshRotSpeed;
	float curLerp = 0;   // 0 gone, 1 fully grown
	float direction = 0; // change of curLerp per second
	Vec3 curMeshFitScale;
	VisualSettings visSettings = VisualSettings::red();
	std::unique_ptr<ClonedMeshInfo> refClonedMeshInfo;
	std::string nextRefToShow, lastCreatedMeshRef;
};
