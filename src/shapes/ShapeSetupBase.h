#pragma once

#include "core/runtime/EngBehavior.h"
#include "shapes/ShapeBase.h"
#include "shapes/ShapeCreationInfo.h"

class ShapeCollector;
struct MeshSettings;

// One named shape of a catalog: a ShapeCollector with its groups.
class ShapeSetupBase : public EngBehavior {
	COMPONENT(ShapeSetupBase, EngBehavior)
public:
	virtual void SetupMeshCreation(const MeshSettings&) {} // fits the outlines to the requested size
	// Enemies and items come in one size, so their setup can be destroyed after the first build.
	virtual bool CanKillNow() const { return true; }
	virtual bool CanWarmup() const { return true; } // can be built without size settings

	bool CreateMesh(ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings, SceneObject* rootForMeshes);
	ShapeCollector* Shape() const; // null if the file defines none
	std::string LowerCaseName() const { return ::LowerCaseName(Owner()); }
};

class ShapeSetup_Generic : public ShapeSetupBase {
	COMPONENT(ShapeSetup_Generic, ShapeSetupBase)
};
class GUISetup_Generic : public ShapeSetupBase {
	COMPONENT(GUISetup_Generic, ShapeSetupBase)
};
class HUDSetup_Generic : public ShapeSetupBase {
	COMPONENT(HUDSetup_Generic, ShapeSetupBase)
};

// The parent of the meshes that a shape store builds: the store itself, unless its file names another object.
struct MeshStoreRoot {
	Ref<SceneObject> rootForMeshStore;
	int RootHierarchyCapacity = 200; // accepted in files, without effect

	SceneObject* RootOf(SceneObject& store) const { return Alive(rootForMeshStore) ? rootForMeshStore.Get() : &store; }
};

// The setups below a store. Of two with the same name, the later one wins.
std::vector<ShapeSetupBase*> AllShapeSetups(const SceneObject& store);
