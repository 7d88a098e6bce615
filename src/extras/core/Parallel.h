// Loops and jobs that may be shared out among threads. The same function runs a whole loop when called with (0, 1), or
// its part of one: it takes the items index, index + count, index + 2 * count and so on. Nothing in the game is heavy
// enough for this at present; DeviceInfo's mt... modes would switch it on.
#pragma once

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/Workers.h"

namespace Parallel {
using Worker = std::function<void(int index, int count)>;

int ThreadCount();
void PreWarmup(); // starts the threads ahead of their first use
// Returns when all is done. `meanwhile` runs on this thread and is told how many share the work: what only this thread
// may do, such as making the textures that the workers fill.
void ForEach(DeviceInfo::MultiThreadingMode mode, const Worker& worker,
			 const std::function<void(int count)>& meanwhile = {});
}

// The same for two: one thread, and the one that calls.
namespace Parallel2 {
void ForEach(DeviceInfo::MultiThreadingMode mode, const Parallel::Worker& worker,
			 const std::function<void()>& meanwhile = {});
}

// Work for later in the frame, done on this thread in the order of queueing. A task may be queued again and again.
namespace TaskQueue {
struct Task {
	Parallel::Worker workerFunction;
	std::function<void(Task&)> finishedFunction;
};
void AddToQueue(const std::shared_ptr<Task>& task);
void StartAllJobs(); // also those that are queued meanwhile
void removeJob(const std::shared_ptr<Task>& task);
void clearJobQueue();
}

// Work that runs beside the frame: every thread is called with its index. The end of the frame waits for it and hears
// whether it was cancelled.
namespace ThreadDispatcher {
enum class FinishResult { Finished, Cancelled };
std::shared_ptr<Workers::Job> Do(Workers::Job::Share worker, std::function<void(FinishResult)> finished);
}

namespace ZELThreading {
// Calls `threadCall` with 0, 1 and so on, each on a thread of its own: 2, 3 or else 4 times. The last one to end calls
// `onFinished` on its thread; never when one of them threw or the job was cancelled.
std::shared_ptr<Workers::Job> Parallel(int threads, std::function<void(int threadNum)> threadCall,
									   std::function<void()> onFinished = {});
}
