#include "core/runtime/ExecutionManager.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/KeshBehavior.h"
#include "core/runtime/Workers.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Guard.h"

#include <algorithm>
#include <vector>

namespace {

template<class Interface, void (Interface::*STEP)()> class Phase {
public:
	void Add(KeshBehavior& receiver) {
		auto* step = dynamic_cast<Interface*>(&receiver);
		if (step && Find(receiver) == receivers_.end()) receivers_.push_back({&receiver, step});
	}

	void Remove(KeshBehavior& receiver) {
		const auto found = Find(receiver);
		if (found == receivers_.end()) return;
		// Receivers below `next_` haven't been called yet: keep it pointing at the same one.
		if (found - receivers_.begin() < next_) --next_;
		receivers_.erase(found);
	}

	void Walk() {
		for (next_ = int(receivers_.size()); next_ > 0;) {
			const Receiver one = receivers_[--next_];
			Call(one);
		}
	}
	void WalkOnAnotherThread() {
		if (receivers_.empty()) return;
		Workers::Get().Start(1, [this](int) { std::ranges::for_each(receivers_, Call); })->Wait();
	}

private:
	struct Receiver {
		KeshBehavior* behavior;
		Interface* step;
	};

	static void Call(const Receiver& one) {
		const Ref<KeshBehavior> alive = one.behavior; // it may destroy itself
		Guarded(*alive, [&] { (one.step->*STEP)(); });
	}

	auto Find(KeshBehavior& receiver) {
		return std::find_if(receivers_.begin(), receivers_.end(),
							[&](Receiver one) { return one.behavior == &receiver; });
	}

	std::vector<Receiver> receivers_;
	int next_ = 0; // during Walk: the number of receivers not yet called
};

struct Loop {
	Phase<IKeshUpdate_FirstSingle, &IKeshUpdate_FirstSingle::OnFirstUpdate> first;
	Phase<IKeshUpdate_PreSingle, &IKeshUpdate_PreSingle::OnPreUpdate> pre;
	Phase<IKeshUpdate_UpdateSingle, &IKeshUpdate_UpdateSingle::OnUpdate> update;
	Phase<IKeshUpdate_UpdateThreaded, &IKeshUpdate_UpdateThreaded::T_Update> updateThreaded;
	Phase<IKeshUpdate_LateSingle, &IKeshUpdate_LateSingle::OnLateUpdate> late;
	Phase<IKeshUpdate_LateThreaded, &IKeshUpdate_LateThreaded::T_LateUpdate> lateThreaded;
	Phase<IKeshUpdate_LastSingle, &IKeshUpdate_LastSingle::OnLastUpdate> last;
	Phase<IKeshUpdate_EndSingle, &IKeshUpdate_EndSingle::OnEndUpdate> end;
	std::vector<KeshBehavior*> queuedAdd;

	void ForEach(auto action) {
		action(first);
		action(pre);
		action(update);
		action(updateThreaded);
		action(late);
		action(lateThreaded);
		action(last);
		action(end);
	}
};

}

void ExecutionManager::AddUpdate(KeshBehavior& receiver) {
	ExecutionOrderPre::Initialize();
	PerApp<Loop>().queuedAdd.push_back(&receiver);
}

void ExecutionManager::RemoveUpdate(KeshBehavior& receiver) {
	Loop& loop = PerApp<Loop>();
	std::erase(loop.queuedAdd, &receiver);
	loop.ForEach([&](auto& phase) { phase.Remove(receiver); });
}

void ExecutionManager::StartUpdatorForThisFrame() {
	Loop& loop = PerApp<Loop>();
	for (KeshBehavior* receiver : loop.queuedAdd) loop.ForEach([&](auto& phase) { phase.Add(*receiver); });
	loop.queuedAdd.clear();
	loop.first.Walk();
	loop.pre.Walk();
	loop.update.Walk();
	loop.updateThreaded.WalkOnAnotherThread();
	loop.late.Walk();
	loop.lateThreaded.WalkOnAnotherThread();
	loop.last.Walk();
	loop.end.Walk();
}

void ExecutionManager::WarmupThreading() { Workers::Get(); }
