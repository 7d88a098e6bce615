#include "game/level/objects/LevelObjectBase.h"

#include "game/tunnel/Lerper.h"
#include "game/tunnel/WorldCreator.h"
#include "math/Lerpers.h"
#include "math/random/ZELRandoms.h"
#include "mesh/ExtensionsMaterials.h"
#include "mesh/KeshMaterial.h"

void LevelObjectBase::SetPosUVNormalized(Vec2 normalizedPos) {
	const Vec4 tunnel = FirstLocator().GetTunnelSize().RawArea_LB_RT();
	const Vec4 room = GetMeshOOBB().CalcPositionMaxArea_LB_RT_OBSOLETE(tunnel, 0);
	SetPosUV(Lerpers::LinearRemapArea_LB_RT(normalizedPos, TunnelSize::TunnelNormalizedRange, room));
}

void LevelObjectBase::SetPaddedPosUVAlignedToBorder(Direction posAlign) {
	if (!PathLerper()) return;
	const TunnelSize tunnel = FirstLocator().GetTunnelSize();
	switch (posAlign) {
	case Direction::ToLeft: return SetPosU(tunnel.Left());
	case Direction::ToRight: return SetPosU(tunnel.Right());
	case Direction::ToUp: return SetPosV(tunnel.Top());
	case Direction::ToDown: return SetPosV(tunnel.Bot());
	default: return;
	}
}

void LevelObjectBase::ForceClampCurrentUVToTunnel(ClampMode clampMode, float paddingFromWalls) {
	const auto clampAxis = [clampMode](float value, float min, float max) {
		if (min <= max) return Clamp(value, min, max);
		return clampMode == ClampMode::CenterAxisWhenOverflow ? 0 : value;
	};
	const Vec4 tunnel = FirstLocator().GetTunnelSize().RawArea_LB_RT();
	const Vec4 room = GetMeshOOBB().CalcPositionMaxArea_LB_RT_OBSOLETE(tunnel, paddingFromWalls);
	const Vec2 uv = GetPosUV();
	SetPosUV(clampAxis(uv.x, room.x, room.z), clampAxis(uv.y, room.y, room.w));
}

Vec2 LevelObjectBase::ClampUV2TunnelByOOBB(const LevelObjectBase& obj, Vec2 curUV) {
	const auto clampAxis = [](float value, float min, float max) { return min < max ? Clamp(value, min, max) : value; };
	const Vec4 tunnel = obj.FirstLocator().GetTunnelSize().RawArea_LB_RT();
	const Vec4 room = obj.GetMeshOOBB().CalcPositionMaxArea_LB_RT(tunnel, obj.BaseRot_Inv(), -0.1f);
	return {clampAxis(curUV.x, room.x, room.z), clampAxis(curUV.y, room.y, room.w)};
}

Vec4 LevelObjectBase::GetValidPositionRange(const Lerper& lerper) const {
	const Vec3 half = GetMeshOOBB().RawHalfSize();
	return lerper.GetTunnelSize().RawArea_LB_RT() + Vec4{half.x, half.y, -half.x, -half.y};
}

void LevelObjectBase::SetRotation_RandomHeading() { SetRotation(ZELRandoms::RandomQuaternion(0, 180, 0)); }

void LevelObjectBase::SetRotation_RandomPitch() { SetRotation(ZELRandoms::RandomQuaternion(180, 0, 0)); }

void LevelObjectBase::SetOrientationForYAlignedMesh(Direction align) {
	switch (align) {
	case Direction::ToLeft: return SetRotation(0, 0, 90);
	case Direction::ToRight: return SetRotation(0, 0, -90);
	case Direction::ToDown: return SetRotation(180, 0, 0);
	case Direction::ToForward: return SetRotation(90, 0, 0);
	case Direction::ToBack: return SetRotation(-90, 0, 0);
	default: return SetRotation(0, 0, 0);
	}
}

void LevelObjectBase::SetFreeTransform(Vec3 wpos, Quat rot) {
	imFreeModeObject = true;
	baseObjectRotation = rot;
	baseLocalPosition = wpos;
	PlaceAt(wpos, rot);
}

void LevelObjectBase::PlaceAt(Vec3 wpos, Quat rot) {
	GetTransform().SetLocalPosition(wpos);
	GetTransform().SetLocalRotation(rot);
	SetCurrentObjectLocation(wpos, rot);

	// Objects are created beyond the fog, where they would appear from one frame to the next, as dark shapes before the
	// bright horizon. So the mesh grows out of its pivot on its way to the fog. Only the mesh: hits go by the pose.
	const LevelObjectBase& root = parentObj ? *parentObj : *this;
	const float grown = Lerpers::Inverse_Clamp(WorldCreator::WORLD_FAR_METERS, WorldCreator::CAMERA_FADE_DIST,
											   root.GetMeterDistance2Player(FailValue::Zero));
	GetTransform().SetLocalScale(Vec3::One * grown);
}

void LevelObjectBase::UpdateAmbientUV(const Lerper& lerper) {
	const Ref<MeshRendererLinker>& linker = refClonedMeshInfo->refMeshLinker;
	if (!Alive(linker)) return;
	constexpr float WALL_UV = 0.5f * 0.98f; // just inside the edge of the ambient texture
	const Vec3 onSection = lerper.RotInv() * (GetLastKnownPosition(PositionType::MassCenter) - lerper.Pos());
	const Vec2 radius = lerper.GetTunnelSize().RawRadius();
	const Vec4 uv{onSection.x / radius.x * WALL_UV, onSection.y / radius.y * WALL_UV, 0, 0};
	ExtensionsMaterials::TrySetValue(linker->hackGetMainMaterial(), KeshMaterial::Property_AmbientUVOffset, uv);
}
