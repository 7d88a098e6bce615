#include "engine/objects/BoundCall.h"

#include "engine/objects/Guard.h"

void BoundCall::Fire(Argument argument) const {
	if (!Alive(target) || !handler) return;
	if (fixed) {
		argument = *fixed;
		argument.text = text;
	}
	const Ref<Component> called = target; // the handler may destroy this event's owner
	Guarded(*called, [&] { handler->call(*called, argument); });
}

void BoundCalls::Fire(Argument argument) const {
	const std::vector<BoundCall> current = calls;
	for (const BoundCall& call : current) call.Fire(argument);
}
