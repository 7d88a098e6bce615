#pragma once

#include <ctime>

// Adds the CPU time that the calling thread spends in its scope to a total. Unlike the wall clock, that doesn't grow
// when the machine is busy with something else.
class CpuStopwatch {
public:
	explicit CpuStopwatch(double& seconds) : seconds_(seconds) {}
	~CpuStopwatch() { seconds_ += Now() - start_; }
	CpuStopwatch(const CpuStopwatch&) = delete;
	CpuStopwatch& operator=(const CpuStopwatch&) = delete;

private:
	static double Now() {
		timespec time;
		clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
		return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
	}

	double& seconds_;
	const double start_ = Now();
};
