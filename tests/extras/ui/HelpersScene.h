#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/resources/Resources.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

// Helpers.object, awake.
class HelpersScene : public testing::Test {
protected:
	RectTransform& Rect(std::string_view name) const {
		std::vector<SceneObject*> open{root.Get()};
		while (open.at(0)->name != name) {
			for (const Ref<SceneObject>& child : open[0]->Children()) open.push_back(child.Get());
			open.erase(open.begin());
		}
		return dynamic_cast<RectTransform&>(*open[0]);
	}

	TestApp app;
	const Ref<SceneObject> root = Instantiate(*Load<SceneObject>("../tests/extras/ui/Helpers"));
};
