#pragma once

#include "engine/objects/Component.h"

#include <optional>

// A handler bound by a file, such as what a button does.
struct BoundCall {
	Ref<Component> target;
	const Handler* handler = nullptr;
	std::optional<Argument> fixed; // handed over instead of the event's own
	std::string text;              // keeps the fixed argument's text

	void Fire(Argument argument = {}) const; // a target that is gone is skipped
};

// What an event of a component calls, in order. Files fill it with `!handler`.
struct BoundCalls {
	std::vector<BoundCall> calls;

	void Fire(Argument argument = {}) const;
};
