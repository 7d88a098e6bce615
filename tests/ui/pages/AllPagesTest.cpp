// What must hold for every page file.
#include "engine/objects/Describe.h"
#include "support/GamePages.h"
#include "ui/screens/GUI_Base.h"
#include "ui/screens/PageLayoutBase.h"

#include <gtest/gtest.h>

#include <set>

namespace {
struct NullFinder : RefVisitor {
	bool found = false;
	void See(AnyRef& reference) override { found |= !reference.Target(); }
};
} // namespace

TEST(AllPagesTest, NoNeededFieldIsEmpty) {
	const std::set<std::string_view> optional = {"fullScreenRaycastAnimator", "myParentLayout", "hideRootOnAndroid",
												 "debugKillRootForBetaTest", "debugRootToKillOnRelease"};
	GameWorld world;
	int checked = 0;
	for (Component* part : world.Element("GUI").AllBelow<Component>()) {
		const Class& type = part->GetClass();
		if (!type.Is(GUI_Base::StaticClass()) && !type.Is(PageLayoutBase::StaticClass()) &&
			!type.Is(FillerBase::StaticClass()))
			continue;
		checked++;
		type.ForEachField([&](const Field& field) {
			// The arrows are destroyed once the player has a credit, and sliders drop animators with their slots.
			const bool mayBeGone = field.name.starts_with("arrow") || field.name == "allAnimators";
			if (!field.kind->visit || mayBeGone || optional.contains(field.name)) return;
			NullFinder finder;
			field.kind->visit(FieldIn(*part, field), finder);
			EXPECT_FALSE(finder.found) << type.name << "::" << field.name << " on " << part->Owner().name;
		});
	}
	EXPECT_GT(checked, 40);
}
