#include "game/tunnel/TunnelManager.h"

#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Scenes.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic.h"
#include "game/player/CameraController.h"
#include "game/player/Player.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "game/weapons/Projectiles.h"
#include "ui/hud/HUDController.h"
#include "visuals/effects/ParticleExplosionHandler.h"
#include "visuals/lasers/VolumeLaser.h"
#include "visuals/world/RenderManager.h"
#include "visuals/world/SkyboxCreator.h"

DESCRIBE(TunnelManager, (rootRims, doTunnelOrigoAlign), ())

namespace {
struct TunnelState {
	Ref<TunnelManager> instance;
	float lastStoredDefaultSpeed = 10;
};
TunnelState& State() { return PerApp<TunnelState>(); }
} // namespace

TunnelManager* TunnelManager::instance() {
	Ref<TunnelManager>& instance = State().instance;
	if (!Alive(instance)) instance = Scenes::FindFirst<TunnelManager>();
	return instance.Get();
}

SceneObject& TunnelManager::RootRims() {
	if (!Alive(rootRims)) rootRims = SceneObject::New("Rims");
	return *rootRims;
}

void TunnelManager::Init() {
	WorldCreator::CreateWorld();
	Logic::InitLogicSystem(); // creates the first bit
	World& world = *WorldCreator::world();
	const Lerper& near = world.addLerper(0, nullptr, Lerper::LerperType::Near);
	world.addLerper(WorldCreator::WORLD_NEAR_METERS, &near, Lerper::LerperType::Player);
	world.addLerper(WorldCreator::WORLD_NEAR_METERS + WorldCreator::WORLD_FAR_METERS, &near, Lerper::LerperType::Far);
	Logic::CurrentLogic()->Activate();
	constexpr float SKY_MARGIN = 80; // meters, so that the far plane doesn't cut the sky
	Player::SetupCamFov(WorldCreator::CAMERA_NEAR_PLANE, SkyboxCreator::SkyboxDistance() + SKY_MARGIN);
}

void TunnelManager::CreateAndAddNewBit() {
	if (BitSetup* setup = Logic::GetNextBit_Shared()) WorldCreator::GenerateNextBit(*setup);
}

void TunnelManager::OnFirstUpdate() {
	if (!WorldCreator::IsGameLerpersActive()) return;
	if (doTunnelOrigoAlign) processRealigning();
	onTickAlways(Tick::dDeltaTunnelTick());
	doTunnelProcessing(Tick::dDeltaTunnelTick());
}

void TunnelManager::onTickAlways(double deltaTime) {
	const double meters = Player::CurSpeed() * deltaTime;
	CameraController::OnTickAlways(deltaTime); // a speed change takes effect in the next frame
	if (float(meters) != 0) StepLerpers(meters);
}

void TunnelManager::doTunnelProcessing(double deltaTime) {
	WorldCreator::world()->ProcessAndRenderAllBits(float(deltaTime));
	RenderManager::DoUploadsNow();
}

// The floating-origin shift, once per dropped bit. Everything that stores world positions is moved, in this order.
void TunnelManager::processRealigning() {
	World& world = *WorldCreator::world();
	Vec3 shift;
	float metersSkipped;
	if (!world.ReAlignSplinesAndLerpers2Origo(shift, metersSkipped)) return;
	SkyboxCreator::ReAlignSkybox(shift);
	Player::ReAlign2WorldOrigo(shift, -metersSkipped);
	Lerper::ReAlignAllLerpersAndMeters(shift, -metersSkipped);
	LevelObjectBase::ReAlignAll2World(shift);
	Projectiles::ReAlign2WorldOrigo(shift);
	HUDController::Realign2World(shift);
	VolumeLaser::Realign2World(shift);
	ParticleExplosionHandler::Realign2World(shift);
	world.MoveMeters(-metersSkipped);
}

// Steps a lerper forward to a meter, and then reads its own meter from the bit that it has reached. The sum of its
// steps would drift from there: within hours, the near lerper would pass the ship.
static void StepTo(Lerper& lerper, float meter) {
	lerper.StepAndCreateMore(std::max(meter - lerper.gameMeter_Norm, 0.0f));
	lerper.gameMeter_Norm = lerper.ExactMeter();
}

// The far lerper stays 100 meters ahead of the player, the near one 5 meters behind.
void TunnelManager::StepLerpers(double meters) {
	World& world = *WorldCreator::world();
	Lerper& player = *world.PlayerLerper();
	player.FixDriftingOffset();
	const float lerpBefore = player.bitLerp;
	player.StepAndCreateMore(float(meters));
	if (player.bitLerp < lerpBefore)
		player.FixDriftingSize(player.gameMeter_Norm - player.currentBit->startMeters_Norm);

	StepTo(*world.FarLerper(), player.gameMeter_Norm + WorldCreator::WORLD_FAR_METERS);
	StepTo(*world.NearLerper(), player.gameMeter_Norm - WorldCreator::WORLD_NEAR_METERS);
}

void TunnelManager::SetNewGameSpeed(float spd, SpeedChangePresets preset) {
	Player::setSpeedByChangeSpeed(spd, float(preset));
}
void TunnelManager::debugSetNewSpeedByDuration(float spd, float duration) { Player::setSpeedByDuration(spd, duration); }
void TunnelManager::SetNewSpeedByChangeSpeed2(float spd, float changePerSecond) {
	Player::setSpeedByChangeSpeed(spd, changePerSecond);
}
void TunnelManager::SetMinimumSpeedFailsafe(float spd) { Player::setMinimumSpeed(spd); }

void TunnelManager::FinishSpeedChangeBeforeGame() {
	constexpr float SECONDS = 2; // shorter than the countdown
	CameraController::FinishSpeedChangeWithin(SECONDS);
}

void TunnelManager::StoreCurrentSpeedTargetAsDefault() { State().lastStoredDefaultSpeed = Player::TargetSpeed(); }
void TunnelManager::RestoreLastRecordedSpeed(SpeedChangePresets preset) {
	SetNewGameSpeed(State().lastStoredDefaultSpeed, preset);
}
