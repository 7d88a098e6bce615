#include "core/runtime/ZELThreading.h"

#include "core/runtime/Tick.h"
#include "engine/frame/Clock.h"

Handle ZELThreading::InvokeFrameDelayed(int delayFrames, std::function<void()> call) {
	return AfterFrames(delayFrames > 0 ? delayFrames + 1 : 0, std::move(call));
}

Handle ZELThreading::InvokeSecondsDelayed(float delaySeconds, std::function<void()> call) {
	auto left = float(Tick::FrameCountBySeconds(delaySeconds) + 1); // counting starts with the next frame
	const auto handle = std::make_shared<Handle>();
	*handle = EveryFrames(1, [=]() mutable {
		left -= Clock::FrameWeight();
		if (left > 0) return;
		handle->Stop();
		call();
	});
	return *handle;
}

Handle ZELThreading::InvokeInterval(int frameInterval, std::function<void()> call) {
	return InvokeIntervalFrameDelayed(frameInterval, 0, std::move(call));
}

Handle ZELThreading::InvokeIntervalFrameDelayed(int frameInterval, int delayFrames, std::function<void()> call) {
	auto left = float(delayFrames + frameInterval);
	return EveryFrames(
		1,
		[=]() mutable {
			left -= Clock::FrameWeight();
			if (left > 0) return;
			left += float(frameInterval);
			call();
		},
		FrameStep::End);
}

Handle ZELThreading::InvokeUpdate(std::function<void()> call) { return EveryFrames(1, std::move(call)); }

Handle ZELThreading::InvokeLateUpdate(std::function<void()> call) {
	return EveryFrames(1, std::move(call), FrameStep::Late);
}
