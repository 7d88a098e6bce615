#pragma once

#include "engine/base/PerApp.h"
#include "engine/resources/Scenes.h"

// For pages that exist once: the page sets itself when it wakes; who asks earlier finds it in the scene.
template<class Page> Ref<Page>& PageInstance() {
	struct Only {
		Ref<Page> page;
	};
	Ref<Page>& page = PerApp<Only>().page;
	if (page == nullptr) page = Scenes::FindFirst<Page>();
	return page;
}
