// Parallel loops and background jobs. A worker handles the items index, index + count, index + 2 * count and so on, so
// (0, 1) runs the whole loop. DeviceInfo's mt... modes choose whether threads are used.
#pragma once

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/Workers.h"

namespace Parallel {
using Worker = std::function<void(int index, int count)>;

int ThreadCount();
void PreWarmup(); // starts the threads ahead of their first use
// Blocks until all workers are done. `meanwhile` runs on the calling thread and gets the number of workers; use it for
// main-thread work, such as creating the textures that the workers fill.
void ForEach(DeviceInfo::MultiThreadingMode mode, const Worker& worker,
			 const std::function<void(int count)>& meanwhile = {});
} // namespace Parallel

// The same with two workers: one thread and the caller.
namespace Parallel2 {
void ForEach(DeviceInfo::MultiThreadingMode mode, const Parallel::Worker& worker,
			 const std::function<void()>& meanwhile = {});
} // namespace Parallel2

// Work deferred to later in the frame, run on the main thread in queue order. A task may be queued repeatedly.
namespace TaskQueue {
struct Task {
	Parallel::Worker workerFunction;
	std::function<void(Task&)> finishedFunction;
};
void AddToQueue(const std::shared_ptr<Task>& task);
void StartAllJobs(); // including tasks queued meanwhile
void removeJob(const std::shared_ptr<Task>& task);
void clearJobQueue();
} // namespace TaskQueue

// Work that runs in parallel with the frame. Every thread is called with its index. At the end of the frame the main
// thread waits for them and calls `finished`.
namespace ThreadDispatcher {
enum class FinishResult { Finished, Cancelled };
std::shared_ptr<Workers::Job> Do(Workers::Job::Share worker, std::function<void(FinishResult)> finished);
} // namespace ThreadDispatcher

namespace ZELThreading {
// Calls `threadCall` with 0, 1 and so on, each on its own thread: 2, 3 or otherwise 4 times. The last to finish calls
// `onFinished` on its thread, unless one of them threw or the job was canceled.
std::shared_ptr<Workers::Job> Parallel(int threads, std::function<void(int threadNum)> threadCall,
									   std::function<void()> onFinished = {});
} // namespace ZELThreading
