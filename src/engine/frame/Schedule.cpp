#include "engine/frame/Schedule.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"

#include <deque>

struct Scheduler {
	struct RunningRoutine {
		Routine routine;
		Ref<Component> owner;
		std::shared_ptr<bool> runs;
		uint32_t steppedIn;
		bool OwnerIsActive() const { return owner == nullptr || (Alive(owner) && owner->Owner().ActiveInHierarchy()); }
	};
	struct Call {
		std::function<void()> call;
		std::shared_ptr<bool> runs;
		uint32_t due;
		int every; // in frames; 0 = once
		FrameStep when;
	};
	struct RunningTween {
		std::function<void(float)> step;
		std::function<void()> end;
		std::shared_ptr<bool> runs;
		float seconds, passed;
		bool unscaled;
	};
	// Deques, so that the running entry isn't moved when it schedules more.
	std::deque<RunningRoutine> routines;
	std::deque<Call> calls;
	std::deque<RunningTween> tweens;

	void Step(RunningRoutine& running) {
		running.steppedIn = Clock::Frame();
		const auto handle = running.routine.handle_;
		Guard([&] { handle.resume(); }, running.owner.Get());
		if (handle.done()) *running.runs = false;
	}
	void StepRoutines(bool endOfFrame) {
		for (size_t i = 0, count = routines.size(); i < count; i++) { // new ones have had their first step
			RunningRoutine& running = routines[i];
			if (!running.OwnerIsActive()) *running.runs = false;
			if (!*running.runs || running.routine.handle_.promise().endOfFrame != endOfFrame) continue;
			if (endOfFrame || running.steppedIn != Clock::Frame()) Step(running);
		}
		std::erase_if(routines, [](const RunningRoutine& running) { return !*running.runs; });
	}
	template<class Action> static void Guard(Action&& action, const Component* owner = nullptr) {
		if (owner)
			Guarded(*owner, action);
		else
			Guarded("a scheduled call", action);
	}
};

static std::shared_ptr<bool> NewRunFlag() { return std::make_shared<bool>(true); }

static Handle Start(Component* owner, Routine routine) {
	Scheduler& scheduler = PerApp<Scheduler>();
	const std::shared_ptr<bool> runs = NewRunFlag();
	scheduler.Step(scheduler.routines.emplace_back(Scheduler::RunningRoutine{std::move(routine), owner, runs, 0u}));
	return Handle(runs);
}

Handle StartRoutine(Component& owner, Routine routine) { return Start(&owner, std::move(routine)); }
Handle StartRoutine(Routine routine) { return Start(nullptr, std::move(routine)); }

Handle AfterFrames(int n, std::function<void()> call) {
	if (n <= 0) {
		call();
		return {};
	}
	const std::shared_ptr<bool> runs = NewRunFlag();
	PerApp<Scheduler>().calls.push_back({std::move(call), runs, Clock::Frame() + uint32_t(n), 0, FrameStep::Update});
	return Handle(runs);
}

Handle EveryFrames(int n, std::function<void()> call, FrameStep when) {
	const std::shared_ptr<bool> runs = NewRunFlag();
	n = n < 1 ? 1 : n;
	PerApp<Scheduler>().calls.push_back({std::move(call), runs, Clock::Frame() + uint32_t(n), n, when});
	return Handle(runs);
}

Handle Tween(float seconds, std::function<void(float)> step, std::function<void()> end, bool unscaled) {
	const std::shared_ptr<bool> runs = NewRunFlag();
	PerApp<Scheduler>().tweens.push_back({std::move(step), std::move(end), runs, seconds, 0, unscaled});
	return Handle(runs);
}

void RunScheduled(FrameStep step) {
	Scheduler& scheduler = PerApp<Scheduler>();
	for (size_t i = 0; i < scheduler.calls.size(); i++) {
		Scheduler::Call& call = scheduler.calls[i];
		if (!*call.runs || call.when != step || int32_t(Clock::Frame() - call.due) < 0) continue;
		call.due = Clock::Frame() + uint32_t(call.every);
		if (!call.every) *call.runs = false;
		Scheduler::Guard([&] { call.call(); });
	}
	std::erase_if(scheduler.calls, [](const Scheduler::Call& call) { return !*call.runs; });
	if (step != FrameStep::Late) scheduler.StepRoutines(step == FrameStep::End);
}

void RunTweens() {
	std::deque<Scheduler::RunningTween>& tweens = PerApp<Scheduler>().tweens;
	for (size_t i = 0, count = tweens.size(); i < count; i++) { // new ones wait for the next frame
		Scheduler::RunningTween& tween = tweens[i];
		if (!*tween.runs) continue;
		tween.passed += tween.unscaled ? Clock::UnscaledDelta() : Clock::Delta();
		const float fraction = tween.passed < tween.seconds ? tween.passed / tween.seconds : 1;
		Scheduler::Guard([&] { tween.step(fraction); });
		if (fraction < 1 || !*tween.runs) continue;
		*tween.runs = false;
		if (tween.end) Scheduler::Guard([&] { tween.end(); });
	}
	std::erase_if(tweens, [](const Scheduler::RunningTween& tween) { return !*tween.runs; });
}
