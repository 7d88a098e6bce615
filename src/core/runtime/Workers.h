// Threads that take shares of a job. They start when first asked for, as many as the device has cores, and are joined
// when the app ends. A share writes to places of its own and leaves engine objects alone.
#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

class Workers {
public:
	class Job {
	public:
		using Share = std::function<void(int index)>;
		Job(int count, Share share, std::function<void()> finished);
		void Wait();                         // until every share is done
		void Cancel() { isActive_ = false; } // drops the shares that haven't begun, and the call at the end
		bool IsActive() const { return isActive_; }

	private:
		friend Workers;
		void Do(int index);

		const Share share_;
		const std::function<void()> finished_;
		std::atomic<int> left_;
		std::atomic<bool> isActive_ = true;
	};

	// Waits for a job that refers to what is around it, also on the way out of an error.
	class WaitAtEnd {
	public:
		explicit WaitAtEnd(Job& job) : job_(job) {}
		~WaitAtEnd() { job_.Wait(); }
		WaitAtEnd(const WaitAtEnd&) = delete;

	private:
		Job& job_;
	};

	static Workers& Get();
	explicit Workers(int count);
	~Workers(); // ends when the shares that have begun are done

	int Count() const { return int(threads_.size()); }
	// Calls `share` with 0 to count - 1 at once, as far as there are threads. The last one to end calls `finished`, on
	// its own thread, unless a share threw.
	std::shared_ptr<Job> Start(int count, Job::Share share, std::function<void()> finished = {});

private:
	void Work(std::stop_token end);

	std::mutex lock_;
	std::condition_variable_any queued_;
	std::deque<std::pair<std::shared_ptr<Job>, int>> queue_; // and the share
	std::vector<std::jthread> threads_;
};
