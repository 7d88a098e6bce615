// Object and list pools, so that per-frame code doesn't allocate. A pool owns every object it created until the app
// ends: a stale pointer never dangles, but may point to a reused object.
#pragma once

#include "core/containers/Arrays.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Guard.h"

#include <deque>
#include <memory>
#include <mutex>
#include <typeinfo>
#include <utility>

// While one of these guards exists, pools are only being prefilled, and release hooks skip their effects on other
// systems.
class GlobalPoolWarmingMode {
public:
	GlobalPoolWarmingMode() : before_(std::exchange(PerApp<State>().on, true)) {}
	~GlobalPoolWarmingMode() { PerApp<State>().on = before_; }
	GlobalPoolWarmingMode(const GlobalPoolWarmingMode&) = delete;
	static bool IsOn() { return PerApp<State>().on; }

private:
	struct State {
		bool on = false;
	};
	bool before_;
};

struct NoLock {
	void lock() {}
	void unlock() {}
};

// Reuses objects first in, first out. Each released object passes through `onRelease`, by default its own public
// recycle() or clear(). An exception from a hook is logged, and the object is handed out or queued all the same.
template<class T, class Lock = NoLock> class ObjectPool {
public:
	using Action = void (*)(T&);

	explicit ObjectPool(Action onGet = nullptr, Action onRelease = &Reset) : onGet_(onGet), onRelease_(onRelease) {}
	ObjectPool(const ObjectPool&) = delete;

	T* Get() {
		Slot* slot = TakeIdle();
		if (!slot) {
			auto made = std::make_unique<Slot>();
			slot = made.get();
			std::lock_guard guard(lock_);
			all_.push_back(std::move(made));
		}
		Run(onGet_, *slot);
		return slot;
	}

	// Only for objects from this pool. A double release would give one object two owners, so it is refused and logged.
	void Release(T* element) {
		if (!element || DroppingPerApp()) return;
		Slot& slot = static_cast<Slot&>(*element);
		if (slot.idle) {
			Log::Error("Released twice", typeid(T).name());
			return;
		}
		slot.idle = true;
		Run(onRelease_, slot);
		std::lock_guard guard(lock_);
		// Size the ring for all objects, so that releasing stops allocating once the pool stops growing.
		if (idleCount_ == idle_.size()) {
			std::rotate(idle_.begin(), idle_.begin() + first_, idle_.end());
			first_ = 0;
			idle_.resize(std::max(all_.size(), idle_.size() * 2));
		}
		idle_[(first_ + idleCount_++) % idle_.size()] = &slot;
	}

	void Warmup(int count) {
		std::vector<T*> taken(count);
		for (T*& element : taken) element = Get();
		for (T* element : taken) Release(element);
	}

	int IdleCount() const { return int(idleCount_); }
	int InUseCount() const { return int(all_.size() - idleCount_); }

private:
	struct Slot : T {
		bool idle = false;
	};

	static void Reset(T& element) {
		if constexpr (requires { element.recycle(); })
			element.recycle();
		else
			element.clear();
	}
	static void Run(Action action, T& element) {
		if (action) Guarded(typeid(T).name(), [&] { action(element); });
	}
	Slot* TakeIdle() {
		std::lock_guard guard(lock_);
		if (idleCount_ == 0) return nullptr;
		Slot* slot = idle_[first_];
		first_ = (first_ + 1) % idle_.size();
		--idleCount_;
		slot->idle = false;
		return slot;
	}

	std::vector<std::unique_ptr<Slot>> all_;
	std::vector<Slot*> idle_; // a ring buffer
	size_t first_ = 0, idleCount_ = 0;
	Action onGet_, onRelease_;
	Lock lock_;
};

template<class T> using ObjectPool_SAFE = ObjectPool<T, std::mutex>;

// A scratch list that returns to its pool on destruction. It starts empty but keeps its earlier capacity.
template<class T, class Container = std::vector<T>> class PooledList {
public:
	explicit PooledList(int capacity = 0, int minGrowSize = 10) : list_(Pool().Get()) {
		if constexpr (requires { list_->capacity(); })
			if (int(list_->capacity()) < capacity) list_->reserve(Arrays::GrownCapacity(capacity, minGrowSize));
	}
	PooledList(PooledList&& from) noexcept : list_(std::exchange(from.list_, nullptr)) {}
	PooledList& operator=(PooledList&& from) noexcept {
		std::swap(list_, from.list_);
		return *this;
	}
	~PooledList() {
		if (list_ && !DroppingPerApp()) Pool().Release(list_);
	}

	Container& operator*() const { return *list_; }
	Container* operator->() const { return list_; }
	T& operator[](int index) const { return (*list_)[index]; }
	auto begin() const { return list_->begin(); }
	auto end() const { return list_->end(); }

	static void Warmup2(int rootCount, int elementsCount) {
		std::vector<PooledList> taken;
		for (int i = 0; i < rootCount; ++i) taken.emplace_back(elementsCount);
	}

private:
	static ObjectPool<Container>& Pool() { return PerApp<ObjectPool<Container>>(); }
	Container* list_;
};
template<class T> using PooledQueue = PooledList<T, std::deque<T>>;
