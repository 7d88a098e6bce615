#include "core/runtime/Workers.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"

namespace {
struct GameWorkers {
	Workers workers{DeviceInfo::numCores()};
};
}

Workers& Workers::Get() { return PerApp<GameWorkers>().workers; }

Workers::Workers(int count) {
	for (int i = 0; i < count; ++i) threads_.emplace_back([this](std::stop_token end) { Work(end); });
}

Workers::~Workers() {
	for (std::jthread& thread : threads_) thread.request_stop();
	threads_.clear();
}

std::shared_ptr<Workers::Job> Workers::Start(int count, Job::Share share, std::function<void()> finished) {
	const auto job = std::make_shared<Job>(count, std::move(share), std::move(finished));
	{
		const std::lock_guard guard(lock_);
		for (int i = 0; i < count; ++i) queue_.emplace_back(job, i);
	}
	queued_.notify_all();
	return job;
}

void Workers::Work(std::stop_token end) {
	std::unique_lock guard(lock_);
	while (queued_.wait(guard, end, [&] { return !queue_.empty(); }) && !end.stop_requested()) {
		const auto [job, index] = std::move(queue_.front());
		queue_.pop_front();
		guard.unlock();
		job->Do(index);
		guard.lock();
	}
}

Workers::Job::Job(int count, Share share, std::function<void()> finished)
	: share_(std::move(share)), finished_(std::move(finished)), left_(count) {}

void Workers::Job::Do(int index) {
	try {
		if (isActive_) share_(index);
	} catch (const std::exception& error) {
		Log::Error(error.what(), "a worker");
		isActive_ = false;
	}
	if (--left_ > 0) return;
	if (isActive_ && finished_) finished_();
	left_.notify_all();
}

void Workers::Job::Wait() {
	for (int left = left_; left > 0; left = left_) left_.wait(left);
}
