// Four experimental laser beams that no level places. They have no catalog entry, so they neither hurt the player nor
// can be shot. Like any level object they return to their pools when the player has left them behind.
#pragma once

#include "game/level/objects/LevelObjectBase.h"
#include "visuals/lasers/PooledLaser.h"
#include "visuals/lasers/VolumeLaser.h"

// A level object that is a beam between its two locators.
class LaserItem : public LevelObjectBase {
public:
	void recycle() override;
	const VolumeLaser& Laser() const { return *laser; }

protected:
	// Takes ownership of the locators.
	void Activate(Locator* from, Locator* to, ColorSet color);
	// Both put the two ends at random points of the cross-section.
	void ActivateAtFarEnd();
	void ActivateAheadOfPlayer();
	// Puts the ends opposite each other on an ellipse that touches the walls; they swing a full turn and back in 15 s.
	static void Circle(Locator_Mover& mover);

	void CallFinished(Locator_Mover& mover, float tick) override;

	PooledLaser laser;

private:
	void ActivateAtRandom(Locator* from, Locator* to);
};

// A circling beam that starts 5 m ahead of the player and flies along, slightly slower.
class Item_DebugLaser : public Pooled<Item_DebugLaser, LaserItem> {
public:
	static Item_DebugLaser& CreateWall();

protected:
	void CallEvaluate(Locator_Mover& mover, float) override { Circle(mover); }
};

// A fixed beam at the far end of the tunnel.
class Item_LaserStatic : public Pooled<Item_LaserStatic, LaserItem> {
public:
	static Item_LaserStatic& CreateWall();
};

// A circling beam at the far end of the tunnel.
class Item_LaserWall : public Pooled<Item_LaserWall, LaserItem> {
public:
	static Item_LaserWall& CreateWall();

protected:
	void CallEvaluate(Locator_Mover& mover, float) override { Circle(mover); }
};

// A level beam of a random color from wall to wall, at a random height at the far end of the tunnel.
class Item_VolumeLaser : public Pooled<Item_VolumeLaser, LaserItem> {
public:
	static Item_VolumeLaser& CreateLaserVolume(VolumeLaser::ClippingMode clipMode);

	// Makes this beam number `a` of a bundle that fans out from a grid with `module` columns, 10 m nearer the player.
	void debugNewPos(int a, int module);
};
