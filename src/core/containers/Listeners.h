// The subscribers of an event. Listeners may be added or removed while it is being raised; such changes apply from the
// next event on. Raising allocates nothing.
//
//	Listeners<int> scored;
//	scored.Add<&Page::OnScored>(page);      // a member function of an object
//	scored.Add<&CountScores>();             // a free function
//	scored.Raise(25);
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

template<class... Arguments> class Listeners {
public:
	template<auto Method, class T> void Add(T* object) { Add(Bind<Method>(object)); }
	template<auto Function> void Add() { Add(Bind<Function>()); }

	// Removes the most recently added match, if any.
	template<auto Method, class T> void Remove(T* object) { Remove(Bind<Method>(object)); }
	template<auto Function> void Remove() { Remove(Bind<Function>()); }

	void Raise(Arguments... arguments) const {
		if (const auto snapshot = all_)
			for (const Listener& listener : *snapshot) listener.call(listener.object, arguments...);
	}
	// Wraps each listener in `guard(call)`, which may catch its exceptions.
	template<class Guard> void RaiseEach(Guard&& guard, Arguments... arguments) const {
		if (const auto snapshot = all_)
			for (const Listener& listener : *snapshot) guard([&] { listener.call(listener.object, arguments...); });
	}
	bool IsEmpty() const { return !all_ || all_->empty(); }

private:
	struct Listener {
		void* object = nullptr;
		void (*call)(void* object, Arguments...) = nullptr;
		bool operator==(const Listener&) const = default;
	};

	template<auto Method, class T> static Listener Bind(T* object) {
		return {object, [](void* to, Arguments... arguments) { (static_cast<T*>(to)->*Method)(arguments...); }};
	}
	template<auto Function> static Listener Bind() {
		return {nullptr, [](void*, Arguments... arguments) { Function(arguments...); }};
	}

	void Add(Listener listener) {
		auto next = all_ ? std::make_shared<std::vector<Listener>>(*all_) : std::make_shared<std::vector<Listener>>();
		next->push_back(listener);
		all_ = std::move(next);
	}
	void Remove(Listener listener) {
		if (!all_) return;
		auto next = std::make_shared<std::vector<Listener>>(*all_);
		const auto found = std::find(next->rbegin(), next->rend(), listener);
		if (found == next->rend()) return;
		next->erase(std::next(found).base());
		all_ = std::move(next);
	}

	std::shared_ptr<const std::vector<Listener>> all_; // copy-on-write, so that Raise iterates over a snapshot
};
