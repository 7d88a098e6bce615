#include "extras/level/Item_DemoBall.h"

#include "extras/math/PointSets.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "math/Lerpers.h"
#include "palette/TextureGenerator.h"
#include "shapes/MeshSettings.h"
#include "visuals/catalog/VisualSettings.h"
#include "visuals/lasers/VolumeLaser.h"

Item_DemoBall& Item_DemoBall::CreateBall() {
	Item_DemoBall& ball = *Pool().Get();
	ball.liveStatus = ObjectLiveStatus::Live;
	ball.TakeMesh("event", {}, {}); // invisible, but the update passes expect every object to have a mesh
	ball.ActivateLocator(Locator::GetAutoLerped(*WorldCreator::world()->FarLerper()));
	ball.createBall();
	ball.setupFinished_Automated();
	return ball;
}

void Item_DemoBall::createBall() {
	constexpr float POINTS_PER_TURN = 14;
	constexpr float HEIGHT = 3.4f;
	FirstLocator().freeOrientation = Euler({87, 30, 30});
	spiralPos = ZELSpiral::CreateSpiral(laserCount, POINTS_PER_TURN, HEIGHT);
	for (Vec3& point : spiralPos) {
		point = point * sphereScale;
		lasers.push_back(TakeLaser(TextureGenerator::debugGetRandomColor()));
	}
}

void Item_DemoBall::CallEvaluate(Locator_Mover&, float) {
	Locator& locator = FirstLocator();
	const auto swing = [&](float period) {
		return Lerpers::SmoothStep01(Lerpers::PingPong(locator.lifeTime, period)) - 0.5f;
	};
	locator.currentUV = locator.GetTunnelSize().CalcPos4Normalized11({swing(8.2f) * 0.3f, swing(9.4f) * 0.2f});
}

// The locator's free orientation tilts the spiral against the path.
void Item_DemoBall::CallFinished(Locator_Mover&, float) {
	const Locator& locator = FirstLocator();
	const Quat rotation = locator.GetRot() * locator.freeOrientation;
	for (size_t i = 0; i < lasers.size(); i++) {
		const Vec3 position = locator.CalcWPos() + rotation * spiralPos[i];
		lasers[i]->SetNewCoords(position, position, 1, 0.5f);
	}
}

void Item_DemoBall::recycle() {
	lasers.clear();
	spiralPos.clear();
	LevelObjectBase::recycle();
}
