// Who wants to hear of an event. Listeners may come and go while it is being raised: those changes count from the next
// event on, and raising allocates nothing.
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
	template<auto Method, class T> void Add(T* object) { Add(MakeOne<Method>(object)); }
	template<auto Function> void Add() { Add(MakeOne<Function>()); }

	// Removes the latest of these; nothing when there is none.
	template<auto Method, class T> void Remove(T* object) { Remove(MakeOne<Method>(object)); }
	template<auto Function> void Remove() { Remove(MakeOne<Function>()); }

	void Raise(Arguments... arguments) const {
		if (const auto now = all_)
			for (const One& one : *now) one.call(one.object, arguments...);
	}
	// Each in a call of its own: `guard(call)` may catch what one of them throws.
	template<class Guard> void RaiseEach(Guard&& guard, Arguments... arguments) const {
		if (const auto now = all_)
			for (const One& one : *now) guard([&] { one.call(one.object, arguments...); });
	}
	bool IsEmpty() const { return !all_ || all_->empty(); }

private:
	struct One {
		void* object = nullptr;
		void (*call)(void* object, Arguments...) = nullptr;
		bool operator==(const One&) const = default;
	};

	template<auto Method, class T> static One MakeOne(T* object) {
		return {object, [](void* to, Arguments... arguments) { (static_cast<T*>(to)->*Method)(arguments...); }};
	}
	template<auto Function> static One MakeOne() {
		return {nullptr, [](void*, Arguments... arguments) { Function(arguments...); }};
	}

	void Add(One one) {
		auto next = all_ ? std::make_shared<std::vector<One>>(*all_) : std::make_shared<std::vector<One>>();
		next->push_back(one);
		all_ = std::move(next);
	}
	void Remove(One one) {
		if (!all_) return;
		auto next = std::make_shared<std::vector<One>>(*all_);
		const auto found = std::find(next->rbegin(), next->rend(), one);
		if (found == next->rend()) return;
		next->erase(std::next(found).base());
		all_ = std::move(next);
	}

	std::shared_ptr<const std::vector<One>> all_; // replaced by every change, so that a raise can go on with its own
};
