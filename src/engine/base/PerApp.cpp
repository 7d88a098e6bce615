#include "engine/base/PerApp.h"

#include <mutex>
#include <vector>

static std::vector<void (*)()>& Drops() {
	static std::vector<void (*)()> drops;
	return drops;
}

void RememberPerApp(void (*drop)()) {
	static std::mutex lock; // several threads may create state at once
	const std::lock_guard guard(lock);
	Drops().push_back(drop);
}

static bool dropping = false;

bool DroppingPerApp() { return dropping; }

void DropPerApp() {
	dropping = true;
	// A destructor may re-create state that was already dropped, so loop until the list stays empty.
	while (!Drops().empty()) {
		const auto drop = Drops().back();
		Drops().pop_back();
		drop();
	}
	dropping = false;
}
