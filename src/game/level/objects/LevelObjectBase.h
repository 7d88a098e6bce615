#pragma once

#include "core/containers/RollerPool.h"
#include "game/level/objects/CollisionMode.h"
#include "game/level/objects/DamageMode.h"
#include "game/level/objects/Locator_Mover.h"
#include "game/weapons/DamageType.h"
#include "math/Direction.h"
#include "visuals/catalog/ClonedMeshInfo.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class AISetup;
class LevelObject;
class Logic_Base;
class VolumeLaser;
struct EnemySetup;
struct MeshSettings;
struct VisualSettings;

// Anything placed in the tunnel: a wall, an enemy, a pick-up, an invisible trigger. It shows one catalog mesh, may
// carry an AI, and is either a root that is moved by its own locator or a child that rides on a root.
//
// Objects are pooled. Killing one only marks it; the next update pass terminates it, so objects may be created and
// killed from any callback. To hold on to an object across frames, keep its myCreationID and compare before use.
//
// The sections below are implemented in files of their names: LevelObjectBase_Update.cpp and so on. What the game
// doesn't call is in the file of its topic.
class LevelObjectBase : public Recyclable {
public:
	using CollisionMode = ::CollisionMode;
	enum class ObjectLiveStatus { Recycled, Live, Floating }; // Floating: broken off its parent

	static constexpr int INVALID_COLLISION_ID = 0;
	static constexpr int INVALID_CREATION_ID = 0;
	static constexpr int INVALID_STRUCTURE_ID = 0;
	static constexpr int MAX_ALWAYS_KILL_DAMAGE = 100'000'000;

	// --- Creation. Objects appear at the world's far lerper. An unknown name logs an error and gives null.

	// Rides on the tunnel's path.
	static LevelObject* CreateRootItem(std::string_view itemRefName, Logic_Base& creatingLogic,
									   const MeshSettings& meshSettings, const VisualSettings& visSettings);
	// Free in world space.
	static LevelObject* CreateStaticItem(std::string_view itemRefName, Logic_Base& creatingLogic,
										 const MeshSettings& meshSettings, const VisualSettings& visSettings);
	// Stands on a face of `attachTo`, offset by `surfaceXYPosition` in the parent's space.
	static LevelObject* CreateAttachedItem(std::string_view itemRefName, Logic_Base& creatingLogic,
										   const MeshSettings& meshSettings, const VisualSettings& visSettings,
										   LevelObjectBase& attachTo, Direction parentFace, Vec3 surfaceXYPosition);

	// Takes ownership. Only the first AI is kept; later calls are ignored.
	void AttachAI(AISetup* ai);
	// Gives the object a mover, which owns the locators, and adds it to the active list.
	Locator_Mover& ActivateLocator(Locator* loc0, Locator* loc1 = nullptr);

	// Objects created while one of these lives form a structure: they share an id that no other object gets.
	class [[nodiscard]] usingClassStructureID {
	public:
		usingClassStructureID();
		~usingClassStructureID();
		usingClassStructureID(const usingClassStructureID&) = delete;
	};
	static usingClassStructureID NewStructure() { return {}; }
	static int CurrentStructureCreationID();
	// The structure's live roots, oldest first, in a scratch list that is valid until the next call.
	static std::vector<LevelObjectBase*>& GetAliveStructure(int structureID);
	// The structure's children that are still attached: to this object, or to any of its roots.
	int CountMyAliveChildren(int structureID) const;
	bool IsAnyMyChildrenAlive(int structureID) const { return CountMyAliveChildren(structureID) > 0; }
	static bool IsAnyCousinOrMyChildrenAlive(int structureID);

	// --- Update. GameManager runs the first two, then UpdateHUDAndCalcLineOfSights, once per frame.

	// Gives new objects a zero-length tick, so that they are in place before anything reads their position.
	static void FinishAllNewlyCreatedObjects();
	// Moves every root, tests it against the player and terminates it if it is dead.
	static void UpdateAndDestroy_GameManager(float gameTick);
	// Ends all objects at once. Not to be called from an object's callback.
	static void ForceTerminateAllObjects();
	// Floating-origin shift.
	static void ReAlignAll2World(Vec3 posOffset);
	// The active list: all roots, oldest first.
	static const std::vector<LevelObjectBase*>& activeMoverItems();

	// The zero-length first tick, now.
	void setupFinished_Automated();
	// The pool's release step: gives back everything the object owns.
	virtual void recycle();

	// --- Properties

	bool IsAlive() const {
		return liveStatus != ObjectLiveStatus::Recycled && canCollide2Player_OrCauseTrigger && _curHealth > 0;
	}
	std::string_view GetOrigObjectRefName() const;
	Locator_Mover* GetMover() const { return myMoveController; }         // null for an attached child
	Locator& FirstLocator() const { return *myMoveController->locs[0]; } // of a root
	// The lerper on which the object rides; null for a child or a free object.
	Lerper* PathLerper() const { return myMoveController ? FirstLocator().lerper : nullptr; }
	AISetup* debugGetAI() const { return AI_recycle; } // null without an AI
	SceneObject& GetTransform() const { return *refClonedMeshInfo->clonedGO; }
	const OOBB_3D_Thin& GetMeshOOBB() const { return refClonedMeshInfo->fullMeshOOBB(); }
	const ShapeCreationInfo& debugGetInfo() const { return refClonedMeshInfo->refCreationInfo; }

	// --- Placement. The UV is the root's offset from the path on the tunnel's cross-section, in meters.

	// What clamping does on an axis on which the object is larger than the tunnel.
	enum class ClampMode { CenterAxisWhenOverflow, Ignore };

	Vec2 GetPosUV() const { return FirstLocator().currentUV; }
	void SetPosUV(Vec2 uv) { FirstLocator().currentUV = uv; }
	void SetPosUV(float u, float v) { SetPosUV(Vec2{u, v}); }
	void SetPosU(float u) { FirstLocator().currentUV.x = u; }
	void SetPosV(float v) { FirstLocator().currentUV.y = v; }
	// Puts the pivot on one of the tunnel's four walls and keeps the other coordinate.
	void SetPaddedPosUVAlignedToBorder(Direction posAlign);
	// Moves the object so that its unrotated box is inside the tunnel.
	void ForceClampCurrentUVToTunnel(ClampMode clampMode, float paddingFromWalls);
	// The nearest UV at which the object's rotated box reaches at most 0.1 m into the walls.
	static Vec2 ClampUV2TunnelByOOBB(const LevelObjectBase& obj, Vec2 curUV);
	// The UVs (left, bottom, right, top) at which the centered box fits into the tunnel at `lerper`.
	Vec4 GetValidPositionRange(const Lerper& lerper) const;

	Quat BaseRot() const { return baseObjectRotation; }
	Quat BaseRot_Inv() const { return Inverse(baseObjectRotation); }
	void SetRotation(Quat rot) { baseObjectRotation = rot; }
	void SetRotation(float pitch, float heading, float roll) { SetRotation(Euler({pitch, heading, roll})); }
	void SetRotation_Roll(float angle) { SetRotation(0, 0, angle); }
	// Points the mesh's y axis towards `align`.
	void SetOrientationForYAlignedMesh(Direction align);

	// Sets the offset from the locator's point or, for a child, from its parent.
	void SetParentedBasePos(Vec3 localPos) { baseLocalPosition = localPos; }
	// Places a static item in world space. From then on only further calls move it.
	void SetFreeTransform(Vec3 wpos, Quat rot);

	// --- Hierarchy. It is one level deep; children that lose their parent become falling roots.

	void attachStacked(LevelObjectBase& attachTo, Direction parentFace, Vec3 surfaceXYPosition);
	void AddChildren(LevelObjectBase& addChild);
	// The offset at which the face `fromFace` of `stacked` lies on this object's face `parentFace`.
	Vec3 CalcLocalStackVector(Direction parentFace, const LevelObjectBase& stacked, Direction fromFace) const;
	// Kills the object. When it is terminated, its children are thrown away from `worldPos` at `power` m/s.
	void forceByShotToKill_DetachHierarchies(Vec3 worldPos, float power);

	// --- History. Game code reads positions from here, not from the scene.

	struct PreviousFrameData {
		uint32_t frameNum = 0; // 0: never recorded
		Vec3 lastEvaluatedWPos;
		Quat lastOrientation{0, 0, 0, 0};
		Vec3 viewportPos;       // the pivot, as the player saw it
		Vec3 viewportTargetPos; // the target point, likewise

		Mat4 CreateMatrix() const { return Trs(lastEvaluatedWPos, lastOrientation, Vec3::One); }
		Vec3 ToWorld(Vec3 local) const { return lastEvaluatedWPos + lastOrientation * local; }
		Vec3 ToLocal(Vec3 world) const { return Inverse(lastOrientation) * (world - lastEvaluatedWPos); }

		// --- Not called by the game

		Mat4 CreateMatrixInv() const { return Inverse(CreateMatrix()); }
	};
	enum class PositionType {
		CollisionMeshCenter,
		MeshPivot,
		Explosion,
		MassCenter,
		LocatorCenter,
		MoverCenter,
		EnemyTargetLockingCenter,
		EnemyEyeSightCenter,
		EnemyWeaponCenter
	};
	// What a distance query returns before the object has been placed.
	enum class FailValue { Zero, MinusOne, MinValue, MaxValue, Million };

	// Records this frame's pose; a second call in the same frame replaces the first.
	void SetCurrentObjectLocation(Vec3 wpos, Quat rot);
	const PreviousFrameData& GetCurrentFrameData() const { return previousLocations.Peek(); }
	// The newest record stands in if the last frame has none.
	const PreviousFrameData& GetPreviousFrameData() const;
	bool hasStoredLocation() const;
	bool IsPositionInitialized() const { return GetCurrentFrameData().frameNum != 0 && hasStoredLocation(); }

	Vec3 GetLastKnownPosition(PositionType posType) const;
	Vec3 GetLastKnownPosition(PositionType posType, Quat& rot) const;
	float GetWorldDistance2Player(FailValue invalidReturnValue) const;
	// Along the tunnel, positive ahead of the player. Objects that are not on a lerper give the world distance.
	float GetMeterDistance2Player(FailValue invalidReturnValue) const;

	// --- Collision with the player

	struct CollisionInfo {
		float distance = 0; // from the start of the segment
		Vec3 worldHit, localHit;
		Mat4 hitIterationMatrix{{}}; // the pose at which the object was hit
	};
	// A trigger: called once, when the player flies into the object.
	struct CallbackData {
		using Callback = void (*)(const CallbackData& data);
		Callback onCollisionCallback = nullptr;
		Logic_Base* logic = nullptr;
		LevelObjectBase* eventObject = nullptr;
		std::string logicEventID;
	};
	void SetCollisionEventCallback(CallbackData::Callback callback, Logic_Base& logic, std::string_view eventID);

	// A world-space segment against the object's box, and against its outline.
	bool IsOOBBCollision2Player(Vec3 lineStart, Vec3 lineEnd, CollisionInfo& hit) const;
	bool IsPlayerShapeCollision(Vec3 lineStart, Vec3 lineEnd, Vec3& outLocalHit) const;
	// True only for the first object of a collision group to ask, so that a wall of many pieces hurts once.
	bool IsCollisionGroupOK();

	// --- Hits: weapon rays, explosions and lines of sight

	struct TargetHitPoints {
		LevelObjectBase* levelObjectBase = nullptr;
		Vec3 hitPosWorld, hitPosLocal;
		Mat4 hitIterationMatrix;
		float hitDistance = 0;

		float CompareValue() const { return hitDistance; }
	};

	// Appends a hit, unsorted, for each object on the segment that takes this kind of damage.
	static void EvaluateRayHitsToAll(Vec3 fromPos, Vec3 reachWPos, DamageMode weaponDamageType,
									 std::vector<TargetHitPoints>& hits);
	// Swept test: tries the object's poses from this frame back to the previous one.
	bool IsLaserRayCollision(Vec3 start, Vec3 end, CollisionInfo& hit) const;
	// Objects whose target point is within the radius.
	static PooledList<LevelObjectBase*> GetObjectsByRadius(Vec3 center, float radius);
	// Whether the segment hits this object before any that blocks sight.
	bool LineOfSightTest(Vec3 fromPos, Vec3 reachWPos) const;
	bool IsLineOfSightBlocker() const;
	// Shows the lock-on icon of every target that the player has seen at least once.
	static void UpdateHUDAndCalcLineOfSights();

	// --- Damage. CauseDamage returns the health actually lost: 0 for an object that is already dead.

	int CurHealth() const { return _curHealth; }
	// A negative value stores 0 and stops the object from colliding.
	void SetCurHealth(int health);
	void SetInitialHealth(const EnemySetup& enemy, int difficulty);

	int CauseDamage(DamageType damageType, int damage); // at the target point
	int CauseDamage(DamageType damageType, int damage, Vec3 damageWorldPos);
	virtual int CauseDamage(DamageType damageType, int damage, const Mat4& targetObjectWorldMatrix,
							Vec3 hitLocalObjectPos);
	// An explosion: full damage at the center, none at the radius.
	static void CauseRadiusDamage(Vec3 explosionCenter, float blastRadius, int damage);
	// Blows the object up at the point of the last damage, if HACK_DestroyBOSSOnFinish is set.
	void ForceExplodeAllItemsBOSS();
	static bool& HACK_DestroyBOSSOnFinish();

	// A target that a missile in flight is going to destroy gets no lock-on icon.
	bool ICanBeTargetedByMissile() const;
	bool SetPendingDamage(int damage); // true, and marks the object, if that damage kills it
	void MarkIncomingDamageWillKillAlreadyThisObject() { iGotOrWillGetEnoughDamageToDie = true; }
	bool IsDestinedToDie() const { return iGotOrWillGetEnoughDamageToDie; }

	// --- State that the placing code, the AI and the scoring use

	const EnemySetup* refOriginalEnemySetupInfo = nullptr; // the catalog entry
	std::shared_ptr<Logic_Base> ownerLogic;
	std::unique_ptr<ClonedMeshInfo> refClonedMeshInfo;
	VolumeLaser* hackLaser = nullptr; // owned
	ObjectLiveStatus liveStatus = ObjectLiveStatus::Recycled;
	int myCreationID = INVALID_CREATION_ID; // unique; never reused with the pooled object
	int myCollisionID = INVALID_COLLISION_ID;
	int myStructureID = INVALID_STRUCTURE_ID;
	int myRewardID = 0;
	int myDifficulty = 0;

	CollisionMode collideCheckMode = CollisionMode::BoundingBoxOnly;
	CollisionMode shootCheckMode = CollisionMode::BoundingBoxOnly;
	bool canCollide2Player_OrCauseTrigger = false;
	bool HasBecomeVisibleOnce = false;
	bool IsClampedToTunnel_BROKEN4NonWalls = false; // keeps a moving wall inside the tunnel
	CallbackData collisionCallbackData;

	LevelObjectBase* parentObj = nullptr;
	std::vector<LevelObjectBase*> childObjs;

	// The motion of a free object, per second.
	Vec3 objectSummedInertia;
	Quat objectSummedRotation;

	// --- Not called by the game

	// Oldest first, up to 29 objects. Call it right after the structure's scope has closed.
	static const std::vector<LevelObjectBase*>& GetLastCreatedStructure(int& id);
	static int GetLastCreatedStructureSize();
	static int CountSiblingsAlive(int structureID);

	const OOBB_2D_Thin& GetStripOOBB() const { return refClonedMeshInfo->fullStripOOBB(); }

	// -1..1 on each axis spans the room that the object's box has inside the tunnel.
	void SetPosUVNormalized(Vec2 normalizedPos);
	void SetRotation_RandomHeading();
	void SetRotation_RandomPitch();
	// What SetParentedBasePos has set.
	Vec3 ParentedLocalPos() const { return baseLocalPosition; }
	bool ImParentChildless() const { return !parentObj; } // has no parent

	// The newest orientation, at the target point.
	Mat4 GetLastKnownMatrix() const;
	Vec3 GetLocal2Player() const;
	float GetLeftRightSide2Player() const { return GetLocal2Player().x < 0 ? -1.0f : 1.0f; }
	float GetUpDownSide2Player() const { return GetLocal2Player().y < 0 ? -1.0f : 1.0f; }

	bool IsInsideSphere(Vec3 sphereWPos, float sphereRadiusSQR, bool centerOnlyCheck) const;

protected:
	// The mover's events.
	virtual void CallEvaluate(Locator_Mover&, float /*tick*/) {}
	virtual void CallFinished(Locator_Mover&, float /*tick*/) {}
	virtual void CallCollisionCheckPlayer(Locator_Mover&, float /*tick*/) {}
	virtual void CallLerperKilled(Locator_Mover&, float /*tick*/) {}
	virtual void CallTerminated(Locator_Mover&, float /*tick*/) {}
	virtual void CallReAlign(Locator_Mover&, float /*tick*/) {}

	// Clones a catalog mesh for the object, or an invisible marker if that fails.
	void TakeMesh(std::string_view meshName, const MeshSettings& meshSettings, const VisualSettings& visSettings);
	// Moves the mesh and records the pose.
	void PlaceAt(Vec3 wpos, Quat rot);
	void PlaceChildren(float tick);
	// Tints the mesh by the tunnel's ambient light at its position on the cross-section at `lerper`.
	void UpdateAmbientUV(const Lerper& lerper);
	// Cheap rejection: false only if the segment misses the object at every pose since the previous frame.
	bool MayTouch(Vec3 lineStart, Vec3 lineEnd) const;

	AISetup* AI_recycle = nullptr;             // owned
	Locator_Mover* myMoveController = nullptr; // owned
	Quat baseObjectRotation;
	Vec3 baseLocalPosition;
	bool imFreeModeObject = false; // placed by SetFreeTransform
	bool doInertiaCalc = false;    // spins about its center of mass instead of its pivot

private:
	static void CallbackEvaluate(Locator_Mover::LocatorCallbackEvent event, Locator_Mover& mover, float tick);
	// True when the object was terminated.
	bool updateAndDestroy(float gameTick);
	bool IsBehindPlayer() const;
	void doTerminateEvent(float tick);
	void ShiftBy(Vec3 offset);
	void invalidateLocationBuffer();
	void realignPreviousLocationBuffer(Vec3 offset);
	void evaluateObjectAfterParent(float tick);
	void detachThisChild(Vec3 explosionWorldCenter, float power);
	bool TakesDamageFrom(DamageMode mode) const;
	bool IsHitAtPose(const PreviousFrameData& pose, Vec3 start, Vec3 end, CollisionMode mode, CollisionInfo& hit) const;
	void updateHUDAndCalcLineOfSights();
	void dealExplosionDamage(Vec3 explosionCenter, float blastRadius, int damage);

	int _curHealth = 0;
	bool iGotOrWillGetEnoughDamageToDie = false;
	float boundingRadius_ = 0; // from the pivot to the farthest corner of the mesh's box
	float sweepRadius_ = 0;    // that plus the distance moved since the previous frame; 0 until placed
	Vec4 parentExplodedAt;     // xyz: where the parent burst; w: the speed at which it throws this child off
	RollerPool<PreviousFrameData> previousLocations{3};
};
