// Pooled objects that several owners may hold at a time. An object goes back to its pool either when its one owner
// recycles it, or when the last counted reference to it ends; never both.
#pragma once

#include "core/containers/Pools.h"

class Recyclable {
public:
	virtual ~Recyclable() = default;
	void AddReference() { ++ReferenceCount; }
	void FreeReference() {
		if (--ReferenceCount == 0) Recycle();
	}
	virtual void Recycle() {}

protected:
	int ReferenceCount = 0; // stays as it is when the object is used again
};

// Gives a class its pool: `class Easer : public Pooled<Easer>` with a public recycle() that makes it as good as new.
// Its creator takes an object by Pool().Get() and sets it up.
template<class T, class Base = Recyclable> class Pooled : public Base {
public:
	static ObjectPool<T>& Pool() { return PerApp<ObjectPool<T>>(); }
	static void Warmup(int elementsCount) { Pool().Warmup(elementsCount); }
	void Recycle() override { Pool().Release(static_cast<T*>(this)); }
};

// One of an object's counted holders. Put one into every field that shares a pooled object, and empty it in recycle().
template<class T> class CountedRef {
public:
	CountedRef(T* object = nullptr) : object_(object) {
		if (object_) object_->AddReference();
	}
	CountedRef(const CountedRef& from) : CountedRef(from.object_) {}
	// The new one is counted before the old one is freed: setting what is held already changes nothing.
	CountedRef& operator=(const CountedRef& from) {
		T* const old = object_;
		if (from.object_) from.object_->AddReference();
		object_ = from.object_;
		if (old) old->FreeReference();
		return *this;
	}
	~CountedRef() {
		if (object_ && !DroppingPerApp()) object_->FreeReference();
	}

	T* get() const { return object_; }
	T* operator->() const { return object_; }
	T& operator*() const { return *object_; }
	operator T*() const { return object_; }

private:
	T* object_;
};

template<class T> void RecycleElements(std::vector<T*>& list) {
	for (T* element : list) {
		if (element) element->Recycle();
	}
	list.clear();
}
