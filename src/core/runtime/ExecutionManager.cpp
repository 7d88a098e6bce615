#include "core/runtime/ExecutionManager.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/KeshBehavior.h"
#include "core/runtime/Workers.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Guard.h"

#include <algorithm>
#include <vector>

namespace {

// The receivers of one phase.
template<class Interface, void (Interface::*STEP)()> class UpdateSetupTemplate {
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

// All phases of the frame.
struct CallGroupSetup {
	UpdateSetupTemplate<IKeshUpdate_FirstSingle, &IKeshUpdate_FirstSingle::OnFirstUpdate> iCallsFirst;
	UpdateSetupTemplate<IKeshUpdate_PreSingle, &IKeshUpdate_PreSingle::OnPreUpdate> iCallsPre;
	UpdateSetupTemplate<IKeshUpdate_UpdateSingle, &IKeshUpdate_UpdateSingle::OnUpdate> iCallsUpdate;
	UpdateSetupTemplate<IKeshUpdate_UpdateThreaded, &IKeshUpdate_UpdateThreaded::T_Update> iCallsUpdate_T;
	UpdateSetupTemplate<IKeshUpdate_LateSingle, &IKeshUpdate_LateSingle::OnLateUpdate> iCallsLate;
	UpdateSetupTemplate<IKeshUpdate_LateThreaded, &IKeshUpdate_LateThreaded::T_LateUpdate> iCallsLate_T;
	UpdateSetupTemplate<IKeshUpdate_LastSingle, &IKeshUpdate_LastSingle::OnLastUpdate> iCallsLast;
	UpdateSetupTemplate<IKeshUpdate_EndSingle, &IKeshUpdate_EndSingle::OnEndUpdate> iCallsEnd;
	std::vector<KeshBehavior*> queuedAdd;

	void ForEach(auto action) {
		action(iCallsFirst);
		action(iCallsPre);
		action(iCallsUpdate);
		action(iCallsUpdate_T);
		action(iCallsLate);
		action(iCallsLate_T);
		action(iCallsLast);
		action(iCallsEnd);
	}
};

} // namespace

void ExecutionManager::AddUpdate(KeshBehavior& receiver) {
	ExecutionOrderPre::Initialize();
	PerApp<CallGroupSetup>().queuedAdd.push_back(&receiver);
}

void ExecutionManager::RemoveUpdate(KeshBehavior& receiver) {
	CallGroupSetup& mainGroup = PerApp<CallGroupSetup>();
	std::erase(mainGroup.queuedAdd, &receiver);
	mainGroup.ForEach([&](auto& phase) { phase.Remove(receiver); });
}

void ExecutionManager::StartUpdatorForThisFrame() {
	CallGroupSetup& mainGroup = PerApp<CallGroupSetup>();
	for (KeshBehavior* receiver : mainGroup.queuedAdd) mainGroup.ForEach([&](auto& phase) { phase.Add(*receiver); });
	mainGroup.queuedAdd.clear();
	mainGroup.iCallsFirst.Walk();
	mainGroup.iCallsPre.Walk();
	mainGroup.iCallsUpdate.Walk();
	mainGroup.iCallsUpdate_T.WalkOnAnotherThread();
	mainGroup.iCallsLate.Walk();
	mainGroup.iCallsLate_T.WalkOnAnotherThread();
	mainGroup.iCallsLast.Walk();
	mainGroup.iCallsEnd.Walk();
}

void ExecutionManager::WarmupThreading() { Workers::Get(); }
