// Components that each collect the active settings components of one kind below them.
#pragma once

#include "shapes/ShapeCollector.h"

class SelectionStore : public EngBehavior {
	COMPONENT(SelectionStore, EngBehavior)
public:
	void findSettings();
	std::vector<Ref<SelectionSettings>> settings;
};

class InsetStore : public EngBehavior {
	COMPONENT(InsetStore, EngBehavior)
public:
	void findSettings();
	std::vector<Ref<InsetSettings>> settings;
};

class EdgeRuleStore : public EngBehavior {
	COMPONENT(EdgeRuleStore, EngBehavior)
public:
	void findSettings();
	std::vector<Ref<EdgeRuleSettings>> settings;
};
