#include "game/level/ai/AIActions.h"
#include "game/level/ai/AISetups.h"
#include "game/level/objects/LevelObjectBase.h"
#include "math/random/ZELRandoms.h"

void LevelObjectBase::attachStacked(LevelObjectBase& attachTo, Direction parentFace, Vec3 surfaceXYPosition) {
	attachTo.AddChildren(*this);
	SetOrientationForYAlignedMesh(parentFace);
	baseLocalPosition = attachTo.CalcLocalStackVector(parentFace, *this, Direction::ToDown) + surfaceXYPosition;
}

void LevelObjectBase::AddChildren(LevelObjectBase& addChild) {
	childObjs.push_back(&addChild);
	addChild.parentObj = this;
}

Vec3 LevelObjectBase::CalcLocalStackVector(Direction parentFace, const LevelObjectBase& stacked,
										   Direction fromFace) const {
	return GetMeshOOBB().GetSurfaceVectors4Face(parentFace).levelVector -
		   stacked.GetMeshOOBB().GetSurfaceVectors4Face(fromFace).levelVector;
}

// Walks a copy: a child's AI may kill it or its siblings, which takes them off the list.
void LevelObjectBase::PlaceChildren(float tick) {
	if (childObjs.empty()) return;
	const PooledList<LevelObjectBase*> children;
	children->assign(childObjs.rbegin(), childObjs.rend());
	for (LevelObjectBase* child : children)
		if (child->parentObj == this) child->evaluateObjectAfterParent(tick);
}

void LevelObjectBase::evaluateObjectAfterParent(float tick) {
	const LevelObjectBase& parent = *parentObj;
	const PreviousFrameData& parentPose = parent.GetCurrentFrameData();
	const Vec3 position = parentPose.ToWorld(baseLocalPosition);
	Quat rotation = parentPose.lastOrientation * baseObjectRotation;
	if (AI_recycle) {
		AI_recycle->UpdateTick4Mover(*this, tick);
		rotation = rotation * AI_recycle->objectRotation;
	}
	PlaceAt(position, rotation);
	if (const Lerper* lerper = parent.PathLerper()) UpdateAmbientUV(*lerper);
}

void LevelObjectBase::forceByShotToKill_DetachHierarchies(Vec3 worldPos, float power) {
	if (AI_recycle) AI_recycle->CallKillEvents(*this);
	if (parentObj) detachThisChild(worldPos, power);
	for (LevelObjectBase* child : childObjs) child->parentExplodedAt = {worldPos.x, worldPos.y, worldPos.z, power};
	myMoveController->MarkLocatorsDead();
}

void LevelObjectBase::detachThisChild(Vec3 explosionWorldCenter, float power) {
	const LevelObjectBase* root = parentObj;
	while (root->parentObj) root = root->parentObj;
	const Locator& anchor = root->FirstLocator();
	ActivateLocator(Locator::GetStatic(anchor.GetPos(), anchor.GetRot(), anchor.GetTunnelSize()));

	liveStatus = ObjectLiveStatus::Floating;
	std::erase(parentObj->childObjs, this);
	parentObj = nullptr;
	baseObjectRotation = GetTransform().LocalRotation();

	if (!AI_recycle) AISetups::init_NULL(*this);
	AI_recycle->SetSight(AISight::blind); // a gun that is blown off doesn't go on firing
	AI_recycle->AddStateAction(AISetup::LogicState::Move, AIActions::MoveGravity);

	if (power <= 0) return;
	doInertiaCalc = true;
	objectSummedInertia += Normalized(GetTransform().LocalPosition() - explosionWorldCenter) * power;
	objectSummedRotation = objectSummedRotation * ZELRandoms::RandomQuaternion(180, 180, 180);
}
