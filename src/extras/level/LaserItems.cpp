#include "extras/level/LaserItems.h"

#include "game/player/Player.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "math/Lerpers.h"
#include "math/ZELVectors.h"
#include "math/random/ZELRandoms.h"
#include "palette/TextureGenerator.h"
#include "shapes/MeshSettings.h"
#include "visuals/catalog/VisualSettings.h"

using ZELRandoms::RandomRange;

// --- LaserItem

void LaserItem::Activate(Locator* from, Locator* to, ColorSet color) {
	liveStatus = ObjectLiveStatus::Live;
	TakeMesh("event", {}, {}); // invisible, but the update passes expect every object to have a mesh
	laser = TakeLaser(color);
	ActivateLocator(from, to);
	setupFinished_Automated();
}

void LaserItem::ActivateAtRandom(Locator* from, Locator* to) {
	for (Locator* end : {from, to}) {
		const TunnelSize tunnel = end->GetTunnelSize();
		end->currentUV.x = RandomRange(tunnel.Left(), tunnel.Right());
		end->currentUV.y = RandomRange(tunnel.Bot(), tunnel.Top());
	}
	Activate(from, to, ColorSet::Red);
}

void LaserItem::ActivateAtFarEnd() {
	const Lerper& farLerper = *WorldCreator::world()->FarLerper();
	Locator* const from = Locator::GetStatic(farLerper);
	Locator* const to = Locator::GetStatic(farLerper);
	from->freePos -= farLerper.Right();
	to->freePos += farLerper.Right();
	ActivateAtRandom(from, to);
}

void LaserItem::ActivateAheadOfPlayer() {
	const auto newEnd = [] {
		Locator* const end = Locator::GetAutoLerped(*Player::PathLerper());
		end->lerper->StepAndCreateMore(5);
		end->zSpeed = 0.9f * Player::CurSpeed();
		return end;
	};
	ActivateAtRandom(newEnd(), newEnd());
}

void LaserItem::Circle(Locator_Mover& mover) {
	float startTurns = 0;
	for (Locator* end : mover.Locators()) {
		const float turns = startTurns + Lerpers::SmoothStep01(Lerpers::PingPong(end->lifeTime, 15));
		end->currentUV = end->GetTunnelSize().CalcPos4Normalized11(ZELVectors::AngleToVectorXY(turns * 360));
		startTurns += 0.5f;
	}
}

void LaserItem::CallFinished(Locator_Mover& mover, float) {
	laser->SetNewCoords(mover.locs[0]->CalcWPos(), mover.locs[1]->CalcWPos(), 1, 1);
}

void LaserItem::recycle() {
	laser = nullptr;
	LevelObjectBase::recycle();
}

// --- The four kinds

Item_DebugLaser& Item_DebugLaser::CreateWall() {
	Item_DebugLaser& item = *Pool().Get();
	item.ActivateAheadOfPlayer();
	return item;
}

Item_LaserStatic& Item_LaserStatic::CreateWall() {
	Item_LaserStatic& item = *Pool().Get();
	item.ActivateAtFarEnd();
	return item;
}

Item_LaserWall& Item_LaserWall::CreateWall() {
	Item_LaserWall& item = *Pool().Get();
	item.ActivateAtFarEnd();
	return item;
}

Item_VolumeLaser& Item_VolumeLaser::CreateLaserVolume(VolumeLaser::ClippingMode clipMode) {
	const Lerper& farLerper = *WorldCreator::world()->FarLerper();
	const TunnelSize tunnel = farLerper.GetTunnelSize();
	const float height = RandomRange(tunnel.Bot(), tunnel.Top());
	Locator* const left = Locator::GetAutoLerped(farLerper);
	Locator* const right = Locator::GetAutoLerped(farLerper);
	left->currentUV = {tunnel.Left(), height};
	right->currentUV = {tunnel.Right(), height};

	Item_VolumeLaser& item = *Pool().Get();
	item.Activate(left, right, TextureGenerator::debugGetRandomColor());
	item.laser->clipMode = clipMode;
	return item;
}

void Item_VolumeLaser::debugNewPos(int a, int module) {
	constexpr float SPACING = 0.3f;
	constexpr float JITTER = 0.02f;
	constexpr float SPREAD = 18;
	if (module < 1) return;
	const auto onGrid = [middle = module / 2](int cell) {
		return float(cell - middle) * SPACING + RandomRange(-JITTER, JITTER);
	};
	const Vec2 uv{onGrid(a % module), onGrid(a / module)};

	Locator& farEnd = FirstLocator();
	Locator& nearEnd = *GetMover()->locs[1];
	farEnd.currentUV = uv * SPREAD;
	nearEnd.currentUV = uv;
	if (nearEnd.lerper) nearEnd.lerper->StepAndCreateMore(-10);
}
