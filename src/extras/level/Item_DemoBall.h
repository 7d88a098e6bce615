#pragma once

#include "game/level/objects/LevelObjectBase.h"
#include "visuals/lasers/PooledLaser.h"

// A harmless spiral of colored lights that drifts about the tunnel's center. No level places it.
class Item_DemoBall : public Pooled<Item_DemoBall, LevelObjectBase> {
public:
	static constexpr int laserCount = 23;
	static constexpr float sphereScale = 1.4f;

	// At the far end of the tunnel.
	static Item_DemoBall& CreateBall();

	void recycle() override;
	std::span<const PooledLaser> Lasers() const { return lasers; }

protected:
	void CallEvaluate(Locator_Mover& mover, float tick) override;
	void CallFinished(Locator_Mover& mover, float tick) override;

private:
	void createBall();

	std::vector<PooledLaser> lasers; // beams of length 0, which are drawn as discs
	std::vector<Vec3> spiralPos;     // one per laser, in the ball's own space
};
