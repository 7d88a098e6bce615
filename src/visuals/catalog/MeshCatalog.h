#pragma once

#include "core/runtime/Singleton.h"
#include "engine/resources/Resources.h"
#include "shapes/ShapeSetupBase.h"

// A store of shape definitions, keyed by lower-case object name.
class MeshCatalog : public MeshStoreRoot {
public:
	// Builds a shape with the given settings. False for an unknown name, and for a fixed-size shape that was built
	// before.
	bool createAlwaysNew(ShapeCreationInfo& outInfo, std::string_view refName, const MeshSettings& meshSettings);
	std::vector<std::string> Names() const;

protected:
	void Populate(SceneObject& store);

private:
	struct Entry {
		std::string name;
		Ref<ShapeSetupBase> setup;
	};
	std::vector<Entry> populatedShapes;
	Ref<SceneObject> store_;
};

// A catalog that T::Warmup() loads from its file.
template<class T> class SingletonMeshShape : public Singleton<T>, public MeshCatalog {
public:
	static void Warmup() {
		if (Singleton<T>::IsInitialized()) return;
		if (const Ref<SceneObject> file = Load<SceneObject>(T::PATH); file != nullptr) Instantiate(*file);
		Singleton<T>::instance();
	}
	void initSingleton() override { Populate(this->Owner()); }
};

class MeshSetups_Enemy : public SingletonMeshShape<MeshSetups_Enemy> {
	COMPONENT(MeshSetups_Enemy, SingletonMeshShape)
public:
	static constexpr std::string_view PATH = "Pellucor/MeshSetups_Enemy";
};
class MeshSetups_Items : public SingletonMeshShape<MeshSetups_Items> {
	COMPONENT(MeshSetups_Items, SingletonMeshShape)
public:
	static constexpr std::string_view PATH = "Pellucor/MeshSetups_Items";
};
class MeshSetups_Walls : public SingletonMeshShape<MeshSetups_Walls> {
	COMPONENT(MeshSetups_Walls, SingletonMeshShape)
public:
	static constexpr std::string_view PATH = "Pellucor/MeshSetups_Walls";
};
