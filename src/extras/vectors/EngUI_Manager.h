#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "extras/core/SingletonKesh.h"

class EngUI_Graphic_Vector;

// Pairs each enabled vector graphic with a pooled line renderer. The first manager's camera, material and root stay in
// use for as long as they exist. Without a manager, vector graphics draw nothing.
class EngUI_Manager : public SingletonKesh<EngUI_Manager> {
	COMPONENT(EngUI_Manager, SingletonKesh)
public:
	Ref<Camera> cam3D; // draws the lines: orthographic, unrotated, at the origin. Null: the GUI camera
	Ref<Material> lineMaterial;
	float globalWidthScale = 1;
	Ref<SceneObject> rootForLineObjects; // untransformed; its children are destroyed

	static float WidthScale();

	// For the graphics only.
	static void Register(const EngUI_Graphic_Vector& graphic);
	static void Unregister(const EngUI_Graphic_Vector& graphic);
	static void UpdateUIGizmoCallback(const EngUI_Graphic_Vector& graphic);

	void initSingleton() override { initData(); }

protected:
	void OnWake() override;
	void OnStart() override;

private:
	void initData() const;
};
