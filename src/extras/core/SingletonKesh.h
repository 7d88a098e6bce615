#pragma once

#include "core/runtime/KeshBehavior.h"
#include "core/runtime/Singleton.h"

// A singleton that takes part in the frame phases.
template<class T> class SingletonKesh : public KeshBehavior {
public:
	static const Ref<T>& instance() { return SingletonState<T>::Get().Find(); }
	static bool IsInitialized() { return SingletonState<T>::Get().isInitialized; }

	virtual void initSingleton() = 0;
	void OnSingletonReady() { LeaveScene(*this, mode); }

protected:
	SingletonInitMode mode = SingletonInitMode::Keep;

	void OnStart() override { SingletonState<T>::Get().Initialize(static_cast<T&>(*this)); }
};
