#include "extras/visuals/ShapeSettingsStores.h"

#include "engine/objects/Describe.h"

DESCRIBE(SelectionStore, (), ())
DESCRIBE(InsetStore, (), ())
DESCRIBE(EdgeRuleStore, (), ())

template<class Settings> static void Find(const SceneObject& root, std::vector<Ref<Settings>>& settings) {
	settings.clear();
	for (Settings* one : root.AllBelow<Settings>())
		if (one->Owner().ActiveInHierarchy()) settings.push_back(one);
}
void SelectionStore::findSettings() { Find(Owner(), settings); }
void InsetStore::findSettings() { Find(Owner(), settings); }
void EdgeRuleStore::findSettings() { Find(Owner(), settings); }
