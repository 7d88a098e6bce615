#include "visuals/world/RenderManager.h"

#include "core/containers/OrderedMap.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/render/Camera.h"
#include "game/player/Player.h"
#include "game/tunnel/WorldCreator.h"
#include "mesh/EngMesh.h"
#include "mesh/KeshMaterial.h"
#include "ui/screens/PanelManager.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/world/AmbientTexture.h"
#include "visuals/world/SkyboxCreator.h"

#include <cmath>
#include <mutex>
#include <vector>

namespace {

constexpr float FADE_DISTANCE = WorldCreator::CAMERA_FADE_DIST;
constexpr double SHADER_TIME_PERIOD = 100; // seconds; a whole number of cycles for everything that the shaders animate

struct Upload {
	const MeshData* meshData;
	EngMesh* engMesh;
	int flags;
};

struct State {
	OrderedMap<Ref<Material>, AutoUpdateFlags> materials;
	Color worldColor{0, 0, 0, 1};
	std::mutex locker;
	std::vector<Upload> uploadQueue;
};

State& Get() { return PerApp<State>(); }

Vec4 FogOf(float distance) { return {distance, 1 / distance, 2 * distance, 2 / distance}; }

// Restarts before a float gets too coarse for a smooth movement.
float ShaderTime() { return float(std::fmod(Tick::dElapsedGameTime(), SHADER_TIME_PERIOD)); }

// The shader values of this frame, computed once for all materials. None of the game's own shaders reads `frameSign`,
// `cameraPosition` or `fogDimensions`.
struct FrameValues {
	float hdr = FlareManager::BrightnessMultiplier();
	Vec4 frameSign;
	Vec4 nearFog = FogOf(FADE_DISTANCE);
	Vec4 farFog = FogOf(SkyboxCreator::SkyboxFadeOut());
	Color worldColor = Get().worldColor;
	bool hasCamera = false;
	Vec4 cameraPosition;
	Vec4 fogDimensions = RenderManager::calcFogDimensions();
	Vec4 effectValues{ShaderTime()};

	FrameValues() {
		// The two signs cycle through all combinations in four frames.
		const auto sign = [](uint32_t frame) { return float(frame & 2) - 1; };
		frameSign = {sign(Clock::Frame()), sign(Clock::Frame() + 1), ScreenResizer::ScreenAspect_HW_Inv(),
					 ScreenResizer::ScreenAspect_WH_Usual()};
		if (const Camera* camera = Player::GetViewCam(); Alive(camera)) {
			const Vec3 at = camera->Owner().Position();
			hasCamera = true;
			cameraPosition = {at.x, at.y, at.z, 0};
		}
	}

	void WriteTo(Material& material, AutoUpdateFlags flags) const {
		material.Set(KeshMaterial::Property_HDR, hdr);
		if (HasMask(flags, AutoUpdateFlags::FrameInfo)) material.Set(KeshMaterial::Property_FrameInfo, frameSign);
		if (HasMask(flags, AutoUpdateFlags::GUI)) {
			material.Set(KeshMaterial::Property_FogInfo, Vec4{10000, 1, 1, 1});
			material.Set(KeshMaterial::Property_FogColor, Color{1, 1, 1, 1});
		} else if (HasMask(flags, AutoUpdateFlags::Fog | AutoUpdateFlags::Fog_2)) {
			const bool isFar = HasMask(flags, AutoUpdateFlags::Fog_2);
			material.Set(KeshMaterial::Property_FogInfo, isFar ? farFog : nearFog);
			material.Set(KeshMaterial::Property_FogColor, worldColor);
		}
		if (hasCamera && HasMask(flags, AutoUpdateFlags::WorldCamera))
			material.Set(KeshMaterial::Property_WorldCameraInfo, cameraPosition);
		material.Set(KeshMaterial::Property_FogDimension, fogDimensions);
		material.Set(KeshMaterial::Property_EffectValues, effectValues);
	}
};

} // namespace

namespace RenderManager {

void RegisterMaterial(const Ref<Material>& mat, AutoUpdateFlags flags) {
	if (flags == AutoUpdateFlags::None || !Alive(mat)) return;
	FrameValues().WriteTo(*mat, flags);
	Get().materials.Add(mat, flags);
}

void UnregisterMaterial(const Ref<Material>& mat) { Get().materials.TryRemove(mat); }

void SetFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag) {
	if (AutoUpdateFlags* flags = Get().materials.Find(mat)) *flags = *flags | flag;
}

void RemoveFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag) {
	if (AutoUpdateFlags* flags = Get().materials.Find(mat)) *flags = *flags & ~flag;
}

void UpdateAllMaterials(float gameTick) {
	PerApp<AmbientTexture>().Update(gameTick);
	const FrameValues values;
	auto& materials = Get().materials;
	for (auto& [material, flags] : materials) {
		if (Alive(material))
			values.WriteTo(*material, flags);
		else
			materials.TryRemove(material);
	}
}

void SetWorldColor(Color col) {
	Get().worldColor = col;
	PanelManager::SetCameraClearColor4AllPanels(col);
}

Color WorldColor() { return Get().worldColor; }

Vec4 calcFogDimensions() {
	return {1 / FADE_DISTANCE, ScreenResizer::ScreenAspect_HW_Inv() / FADE_DISTANCE, -1 / FADE_DISTANCE, 1};
}

void Add2UploadQueue_T(const MeshData& meshData, EngMesh& engMesh, int flags) {
	std::lock_guard guard(Get().locker);
	Get().uploadQueue.push_back({&meshData, &engMesh, flags});
}

void DoUploadsNow() {
	std::lock_guard guard(Get().locker);
	for (const Upload& upload : Get().uploadQueue)
		upload.engMesh->SetFrom(upload.meshData, upload.flags | MeshHelper::UploadMesh);
	Get().uploadQueue.clear();
}

ZelTexture GetAmbientTexture() { return {PerApp<AmbientTexture>().World(), ColorSet::Brown}; }
ZelTexture GetAmbientTexture_UI() { return {PerApp<AmbientTexture>().Pages(), ColorSet::Brown}; }

void AddAmbientRim(ColorSet color, ColorSet color2, Vec2 p0, Vec2 p1, float rimBrightness, float secBrightness) {
	const Vec2 center = (p0 + p1) * 0.5f;
	PerApp<AmbientTexture>().Add({color, center, rimBrightness});
	if (secBrightness > 0) PerApp<AmbientTexture>().Add({color2, center, secBrightness});
}

} // namespace RenderManager
