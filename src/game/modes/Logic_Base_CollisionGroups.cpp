#include "engine/base/PerApp.h"
#include "game/modes/Logic_Base.h"

#include <algorithm>

namespace {
struct CollisionGroups {
	int counterCollisionCreationID = 0;
	int currentID = 0;
	struct Group {
		int id;
		bool mayHurt;
	};
	std::vector<Group> alreadyDamagedPlayerAtMeter;
};
CollisionGroups& State() { return PerApp<CollisionGroups>(); }
} // namespace

Logic_Base::usingClassCollisionID::usingClassCollisionID() {
	State().currentID = ++State().counterCollisionCreationID;
	State().alreadyDamagedPlayerAtMeter.push_back({State().currentID, true});
}

Logic_Base::usingClassCollisionID::~usingClassCollisionID() {
	State().counterCollisionCreationID++;
	State().currentID = 0;
}

int Logic_Base::CurrentCollisionCreationID() { return State().currentID; }

bool Logic_Base::IsCollisionGroupAndReset(int groupIndex) {
	auto& groups = State().alreadyDamagedPlayerAtMeter;
	const auto group = std::ranges::find(groups, groupIndex, &CollisionGroups::Group::id);
	return group == groups.end() || std::exchange(group->mayHurt, false);
}

void Logic_Base::ClearCollisionGroups() { State().alreadyDamagedPlayerAtMeter.clear(); }
