// Components that exist once. T::instance() finds the one in the loaded scenes and has it prepare its data before
// anybody else sees it, also when its own start is still to come. Its data stays readable when it leaves the scene.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/base/PerApp.h"
#include "engine/objects/SceneObject.h"
#include "engine/resources/Scenes.h"

// What becomes of the component when its data is ready. There is no editor here, so the last two are as those before.
enum class SingletonInitMode {
	Keep,
	DestroyComponent,
	DestroyGameObject,
	DestroyComponent_KeepInEditor,
	DestroyGameObject_KeepInEditor
};
void LeaveScene(Component& component, SingletonInitMode mode);

// The one T, and whether its data is ready.
template<class T> struct Only {
	Ref<T> instance;
	bool isInitialized = false;

	static Only& Get() { return PerApp<Only>(); }

	const Ref<T>& Find() {
		if (!isInitialized) {
			instance = Scenes::FindFirst<T>();
			if (instance != nullptr) Initialize(*instance);
		}
		return instance;
	}
	void Initialize(T& one) {
		if (isInitialized) return;
		instance = &one;
		isInitialized = true; // already now: it may ask for itself while it prepares
		one.initSingleton();
		one.OnSingletonReady();
	}
};

class SingletonComponent : public EngBehavior {
	COMPONENT(SingletonComponent, EngBehavior)

public:
	virtual void initSingleton() = 0; // prepares the data; runs once
	void OnSingletonReady() { LeaveScene(*this, singletonMode); }

protected:
	bool isPersistent = true; // survives scene loads
	SingletonInitMode singletonMode = SingletonInitMode::Keep;
	bool destroyImmediateDuplicates = true;
};

template<class T> class Singleton : public SingletonComponent {
public:
	static const Ref<T>& instance() { return Only<T>::Get().Find(); }
	static bool IsInitialized() { return Only<T>::Get().isInitialized; }

protected:
	void OnWake() override {
		auto& only = Only<T>::Get();
		const bool isAlive = Alive(only.instance);
		// One that went with its scene is replaced; one that left by itself has left its data.
		if (!isAlive && only.isInitialized && only.instance->singletonMode == SingletonInitMode::Keep) only = {};
		if (destroyImmediateDuplicates && (isAlive || only.isInitialized) && only.instance.Get() != this) {
			Destroy(Owner());
			return;
		}
		if (isPersistent) Owner().SetPersistent();
		only.instance = static_cast<T*>(this);
	}
	void OnStart() override { Only<T>::Get().Initialize(static_cast<T&>(*this)); }
};

// The same for a component with phases.
template<class T> class SingletonKesh : public KeshBehavior {
public:
	static const Ref<T>& instance() { return Only<T>::Get().Find(); }
	static bool IsInitialized() { return Only<T>::Get().isInitialized; }

	virtual void initSingleton() = 0;
	void OnSingletonReady() { LeaveScene(*this, mode); }

protected:
	SingletonInitMode mode = SingletonInitMode::Keep;

	void OnStart() override { Only<T>::Get().Initialize(static_cast<T&>(*this)); }
};
