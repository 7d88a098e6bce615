// Singleton components. T::instance() finds the component in the loaded scenes and initializes it before returning it,
// even if it hasn't started yet. Its data stays readable after it leaves the scene.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/PerApp.h"
#include "engine/objects/SceneObject.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"

#include <utility>

// What happens to the component once it is initialized.
enum class SingletonInitMode {
	Keep,
	DestroyComponent,
	DestroyGameObject,
	DestroyComponent_KeepInEditor,
	DestroyGameObject_KeepInEditor
};
void LeaveScene(Component& component, SingletonInitMode mode);

// The single T and its initialization state.
template<class T> struct SingletonState {
	Ref<T> instance;
	bool isInitialized = false;
	bool isPreparing = false; // inside initSingleton, which may ask for its own instance

	static SingletonState& Get() { return PerApp<SingletonState>(); }

	const Ref<T>& Find() {
		if (!isInitialized && !isPreparing) {
			instance = Scenes::FindFirst<T>();
			if (instance != nullptr) Initialize(*instance);
		}
		return instance;
	}
	void Initialize(T& one) {
		if (isInitialized || isPreparing) return;
		instance = &one;
		isPreparing = true; // stays set if it throws, so that a failed preparation isn't repeated
		one.initSingleton();
		isPreparing = false;
		isInitialized = true;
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
	static const Ref<T>& instance() { return SingletonState<T>::Get().Find(); }
	static bool IsInitialized() { return SingletonState<T>::Get().isInitialized; }

protected:
	// Initializes the instance; if the scenes hold none, from the template at `path`. Only the first call counts, so a
	// missing template is reported once.
	static void WarmupFrom(std::string_view path) {
		if (std::exchange(PerApp<WarmupState>().isRequested, true)) return;
		if (!Alive(instance()))
			if (const Ref<SceneObject> file = Load<SceneObject>(path); file != nullptr) Instantiate(*file);
		instance();
	}

	void OnWake() override {
		auto& state = SingletonState<T>::Get();
		const bool isAlive = Alive(state.instance);
		// An instance that was unloaded with its scene is replaced; one that destroyed itself by its mode still counts.
		if (!isAlive && state.isInitialized && state.instance->singletonMode == SingletonInitMode::Keep) state = {};
		if (destroyImmediateDuplicates && (isAlive || state.isInitialized) && state.instance.Get() != this) {
			Destroy(Owner());
			return;
		}
		if (isPersistent) Owner().SetPersistent();
		state.instance = static_cast<T*>(this);
	}
	void OnStart() override { SingletonState<T>::Get().Initialize(static_cast<T&>(*this)); }

private:
	struct WarmupState {
		bool isRequested = false;
	};
};
