#pragma once

#include "engine/base/PerApp.h"
#include "engine/resources/Scenes.h"

// The single instance of a page class. The page stores itself here when it wakes; until then the scene is searched.
template<class Page> Ref<Page>& PageInstance() {
	struct Instance {
		Ref<Page> page;
	};
	Ref<Page>& page = PerApp<Instance>().page;
	if (page == nullptr) page = Scenes::FindFirst<Page>();
	return page;
}
