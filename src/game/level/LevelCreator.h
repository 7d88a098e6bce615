#pragma once

// Places what a level holds ahead of the player. No level holds anything yet.
class LevelCreator {
public:
	static void WorldUpdateTickAllCreators(float) {}
};
