#pragma once

#include "game/level/objects/Locator.h"

#include <array>
#include <span>

class LevelObjectBase;

// Moves the locators of one level object, applies their kill rules and reports each step to the object.
class Locator_Mover : public Pooled<Locator_Mover> {
public:
	enum class LocatorCallbackEvent { Evaluate, Finished, LerperKilled, CollisionTestWithPlayer, Terminated, ReAlign };
	using Callback = void (*)(LocatorCallbackEvent event, Locator_Mover& mover, float tick);
	static constexpr int MAX_COUNT = 4;

	// Takes ownership of the locators.
	static Locator_Mover* GetLocatorMove(LevelObjectBase& owner, Callback callback, Locator* loc0,
										 Locator* loc1 = nullptr);

	int LocCount() const;
	std::span<Locator* const> Locators() const { return {locs.data(), size_t(LocCount())}; }

	// Replaces the kill rules of all locators; `dieTime` is for DieAfterTime.
	void SetLifetime(Locator::InteractionMode flags, float dieTime);
	// The update pass terminates the owner once every locator is dead.
	void MarkLocatorsDead() { killed.fill(true); }
	bool IsKilled() const;

	// Raises Evaluate, moves the locators (raising LerperKilled for each that runs out of tunnel), raises Finished.
	void TickAll_CallEvents_MarkKilled(float gameTick);
	// Floating-origin shift of the free locators; lerpers are shifted by the tunnel.
	void reAlign2World_NonAutoLerpersOnly(Vec3 posOffset);
	void Raise(LocatorCallbackEvent event, float tick) { callback(event, *this, tick); }

	void recycle();

	LevelObjectBase* owner = nullptr;
	std::array<Locator*, MAX_COUNT> locs{}; // filled from slot 0 without gaps
	float lifeTime = 0;                     // game seconds ticked so far

private:
	void MoveLocator(int slot, float gameTick);

	std::array<bool, MAX_COUNT> killed{};
	Callback callback = nullptr;
};
