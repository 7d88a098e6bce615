#pragma once

#include "engine/base/PerApp.h"
#include "engine/resources/Scenes.h"

// The single instance of a page class, found in the scene on first use. Null while no scene holds one.
template<class Page> const Ref<Page>& PageInstance() {
	struct Instance {
		Ref<Page> page;
	};
	Ref<Page>& page = PerApp<Instance>().page;
	if (!Alive(page)) page = Scenes::FindFirst<Page>();
	return page;
}
