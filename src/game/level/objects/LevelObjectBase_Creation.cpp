#include "engine/objects/Guard.h"
#include "game/flow/GameManager.h"
#include "game/level/ai/AISetup.h"
#include "game/level/enemies/EnemySetups.h"
#include "game/level/objects/LevelObject.h"
#include "game/level/objects/LevelObjectState.h"
#include "game/modes/Logic_Base.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "math/ExtensionsVectors.h"
#include "ui/hud/HUDController.h"
#include "visuals/catalog/MeshPool.h"
#include "visuals/lasers/VolumeLaserManager.h"

#include <algorithm>

namespace {
using EvaluationMode = LevelObject::EvaluationMode;

LevelObject* Create(std::string_view name, Logic_Base& logic, const MeshSettings& meshSettings, VisualSettings look,
					EvaluationMode mode) {
	if (!EnemySetups::IsEnemy(name)) {
		Log::Error("not in the enemy catalog", name);
		return nullptr;
	}
	EnemySetups::GetDefaultColors(name, look);
	const Lerper& farLerper = *WorldCreator::world()->FarLerper();
	LevelObject& object = LevelObject::GetNew(*EnemySetups::GetEnemy(name), farLerper, meshSettings, look, mode);
	GameManager::Add2ScoreStats(GameManager::EncounterType::EncounteredEnemy, name);

	LevelObjectState& state = LevelObjectState::Get();
	object.ownerLogic = logic.shared_from_this();
	object.myStructureID = state.CurrentStructureCreationID;
	object.myCollisionID = Logic_Base::CurrentCollisionCreationID();
	object.myCreationID = state.CurrentCreationCounter++;
	object.myRewardID = GameManager::CurrentRewardGroupID();
	object.myDifficulty = logic.GetEnemyDifficulty();
	state.storedLastCreatedObjects.SetNext(&object);
	return &object;
}

bool IsLiveMemberOf(const LevelObjectBase& object, int structureID) {
	return object.myStructureID == structureID && object.liveStatus == LevelObjectBase::ObjectLiveStatus::Live;
}

int CountLiveMembers(const std::vector<LevelObjectBase*>& objects, int structureID) {
	return int(std::ranges::count_if(objects, [=](auto* object) { return IsLiveMemberOf(*object, structureID); }));
}
} // namespace

LevelObject* LevelObjectBase::CreateRootItem(std::string_view itemRefName, Logic_Base& creatingLogic,
											 const MeshSettings& meshSettings, const VisualSettings& visSettings) {
	return Create(itemRefName, creatingLogic, meshSettings, visSettings, EvaluationMode::Default_AutoLerped);
}

LevelObject* LevelObjectBase::CreateStaticItem(std::string_view itemRefName, Logic_Base& creatingLogic,
											   const MeshSettings& meshSettings, const VisualSettings& visSettings) {
	return Create(itemRefName, creatingLogic, meshSettings, visSettings, EvaluationMode::FreeFlyers);
}

LevelObject* LevelObjectBase::CreateAttachedItem(std::string_view itemRefName, Logic_Base& creatingLogic,
												 const MeshSettings& meshSettings, const VisualSettings& visSettings,
												 LevelObjectBase& attachTo, Direction parentFace,
												 Vec3 surfaceXYPosition) {
	LevelObject* child = Create(itemRefName, creatingLogic, meshSettings, visSettings, EvaluationMode::Parented);
	if (child) child->attachStacked(attachTo, parentFace, surfaceXYPosition);
	return child;
}

void LevelObjectBase::TakeMesh(std::string_view meshName, const MeshSettings& meshSettings,
							   const VisualSettings& visSettings) {
	Guarded(meshName, [&] { refClonedMeshInfo = MeshPool::GetFromAllMeshes(meshName, meshSettings, visSettings); });
	if (!refClonedMeshInfo) refClonedMeshInfo = MeshPool::GetFromAllMeshes("event", meshSettings, visSettings);

	const OOBB_3D_Thin& box = GetMeshOOBB();
	boundingRadius_ = Length(Max(ExtensionsVectors::Abs(box.Min), ExtensionsVectors::Abs(box.Max)));
}

void LevelObjectBase::AttachAI(AISetup* ai) {
	if (!AI_recycle) AI_recycle = ai;
}

Locator_Mover& LevelObjectBase::ActivateLocator(Locator* loc0, Locator* loc1) {
	myMoveController = Locator_Mover::GetLocatorMove(*this, &CallbackEvaluate, loc0, loc1);
	LevelObjectState::Get().activeMoverItems.push_back(this);
	return *myMoveController;
}

std::string_view LevelObjectBase::GetOrigObjectRefName() const {
	return refOriginalEnemySetupInfo ? refOriginalEnemySetupInfo->myEnemyRefName : std::string_view();
}

// Health, collision modes, difficulty and the base pose keep their values: creation sets them again.
void LevelObjectBase::recycle() {
	if (hackLaser) VolumeLaserManager::FreeLaserVolume(std::exchange(hackLaser, nullptr));
	if (!GlobalPoolWarmingMode::IsOn()) HUDController::FreeAllHUDItemsForThisObject(*this);
	if (AI_recycle) std::exchange(AI_recycle, nullptr)->Recycle();
	if (myMoveController) std::exchange(myMoveController, nullptr)->Recycle();
	refClonedMeshInfo = nullptr;
	ownerLogic = nullptr;
	refOriginalEnemySetupInfo = nullptr;
	invalidateLocationBuffer();

	liveStatus = ObjectLiveStatus::Recycled;
	myStructureID = myCollisionID = myCreationID = myRewardID = 0;
	canCollide2Player_OrCauseTrigger = iGotOrWillGetEnoughDamageToDie = HasBecomeVisibleOnce = false;
	imFreeModeObject = doInertiaCalc = IsClampedToTunnel_BROKEN4NonWalls = false;
	collisionCallbackData = {};
	parentObj = nullptr;
	childObjs.clear();
	parentExplodedAt = {};
	objectSummedInertia = {};
	objectSummedRotation = {};
}

// --- Structures

LevelObjectBase::usingClassStructureID::usingClassStructureID() {
	LevelObjectState& state = LevelObjectState::Get();
	state.storedLastCreatedObjects.ResetWritePos();
	state.CurrentStructureCreationID++;
}

LevelObjectBase::usingClassStructureID::~usingClassStructureID() {
	LevelObjectState::Get().CurrentStructureCreationID++;
}

int LevelObjectBase::CurrentStructureCreationID() { return LevelObjectState::Get().CurrentStructureCreationID; }

const std::vector<LevelObjectBase*>& LevelObjectBase::GetLastCreatedStructure(int& id) {
	LevelObjectState& state = LevelObjectState::Get();
	id = state.CurrentStructureCreationID - 1;
	state.storedLastCreatedObjects.CopyTo(state.lastCreatedStructure);
	return state.lastCreatedStructure;
}

int LevelObjectBase::GetLastCreatedStructureSize() {
	return LevelObjectState::Get().storedLastCreatedObjects.FilledCount();
}

std::vector<LevelObjectBase*>& LevelObjectBase::GetAliveStructure(int structureID) {
	std::vector<LevelObjectBase*>& members = LevelObjectState::Get().aliveStructure;
	members.clear();
	for (LevelObjectBase* root : activeMoverItems())
		if (IsLiveMemberOf(*root, structureID)) members.push_back(root);
	return members;
}

int LevelObjectBase::CountSiblingsAlive(int structureID) { return CountLiveMembers(activeMoverItems(), structureID); }

int LevelObjectBase::CountMyAliveChildren(int structureID) const { return CountLiveMembers(childObjs, structureID); }

bool LevelObjectBase::IsAnyCousinOrMyChildrenAlive(int structureID) {
	return std::ranges::any_of(activeMoverItems(), [structureID](const LevelObjectBase* root) {
		return root->myStructureID == structureID && root->IsAnyMyChildrenAlive(structureID);
	});
}
