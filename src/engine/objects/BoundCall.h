#pragma once

#include "engine/objects/Component.h"

#include <optional>

// A handler bound in an authored file, such as a button's action.
struct BoundCall {
	Ref<Component> target;
	const Handler* handler = nullptr;
	std::optional<Argument> fixed; // passed instead of the event's own argument
	std::string text;              // storage for the fixed argument's text

	void Fire(Argument argument = {}) const; // does nothing if the target is destroyed
};

// The handlers of one component event, in call order. Authored files add to it with `!handler`.
struct BoundCalls {
	std::vector<BoundCall> calls;

	void Fire(Argument argument = {}) const;
};
