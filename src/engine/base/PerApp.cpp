#include "engine/base/PerApp.h"

#include <vector>

static std::vector<void (*)()>& Drops() {
	static std::vector<void (*)()> drops;
	return drops;
}

void RememberPerApp(void (*drop)()) { Drops().push_back(drop); }

static bool dropping = false;

bool DroppingPerApp() { return dropping; }

void DropPerApp() {
	dropping = true;
	// A destructor may use a neighbour that is gone already and so make it anew: go on until nothing is left.
	while (!Drops().empty()) {
		const auto drop = Drops().back();
		Drops().pop_back();
		drop();
	}
	dropping = false;
}
