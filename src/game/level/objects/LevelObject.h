#pragma once

#include "game/level/objects/LevelObjectBase.h"

// The level object that the factories of LevelObjectBase create. It follows its locator and its AI, acts on the player
// as its catalog entry says, and explodes when its health runs out.
class LevelObject : public Pooled<LevelObject, LevelObjectBase> {
public:
	enum class EvaluationMode {
		Default_AutoLerped, // a root on the tunnel's path
		FreeFlyers,         // a root in world space
		Parented            // a child
	};

	static LevelObject& GetNew(const EnemySetup& enemySetup, const Lerper& atLerper, const MeshSettings& meshSettings,
							   const VisualSettings& visSettings, EvaluationMode mode);

	void SetHealthByDifficulty(int difficulty);

	using LevelObjectBase::CauseDamage;
	int CauseDamage(DamageType damageType, int damage, const Mat4& targetObjectWorldMatrix,
					Vec3 hitLocalObjectPos) override;

protected:
	void CallFinished(Locator_Mover& myMover, float gameTick) override;
	void CallCollisionCheckPlayer(Locator_Mover& myMover, float tick) override;
	void CallLerperKilled(Locator_Mover& myMover, float tick) override;

private:
	void init(const Lerper& atLerper, EvaluationMode mode);
	void PlaceOnPath(float gameTick);
	void Drift(float gameTick);
	bool TouchesPlayer() const;
	Vec3 CarryAlong(Vec3 previousPoint) const;
	void Explode(const Mat4& pose, Vec3 localHit);
};
