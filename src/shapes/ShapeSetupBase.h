#pragma once

#include "core/runtime/EngBehavior.h"
#include "shapes/ShapeBase.h"
#include "shapes/ShapeCreationInfo.h"

class ShapeCollector;
struct MeshSettings;

// One shape of a catalogue: a ShapeCollector with its groups, under the name by which the game asks for it.
class ShapeSetupBase : public EngBehavior {
	COMPONENT(ShapeSetupBase, EngBehavior)
public:
	virtual void SetupMeshCreation(const MeshSettings&) {} // fits the outlines to the wanted size
	// Enemies and items come in one size: once built, the setup is of no more use.
	virtual bool CanKillNow() const { return true; }
	virtual bool CanWarmup() const { return true; } // without being told a size

	bool CreateMesh(ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings, SceneObject* rootForMeshes);
	ShapeCollector* Shape() const; // none when the file forgot it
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

// Where a store of shapes keeps the meshes that it makes: below itself, unless its file names another place.
struct MeshStoreRoot {
	Ref<SceneObject> rootForMeshStore;
	int RootHierarchyCapacity = 200; // how many are expected; read by nothing

	SceneObject* RootOf(SceneObject& store) const { return Alive(rootForMeshStore) ? rootForMeshStore.Get() : &store; }
};

// The setups below a store; of two with one name the later.
std::vector<ShapeSetupBase*> AllShapeSetups(const SceneObject& store);
