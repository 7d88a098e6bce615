/*
 * Keeps shared shader values of registered materials current and passes queued meshes on for
 * upload. Registration writes the current values at once and stores the material with its flags;
 * UpdateAllMaterials then gathers one FrameValues per call and writes it to the materials that are
 * still alive. The world color and the HDR factor wait in the per-app State until the next such
 * write. Meshes take a separate path: Add2UploadQueue_T collects them and DoUploadsNow carries
 * them out.
 */
#include "game/tunnel/RenderManager.h"

#include "core/containers/DictionaryList.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/render/Camera.h"
#include "game/flow/Player.h"
#include "game/tunnel/AmbientTexture.h"
#include "mesh/EngMesh.h"
#include "mesh/KeshMaterial.h"

#include <mutex>
#include <unordered_map>

#if __has_include("ui/screens/PanelManager.h")
#include "ui/screens/PanelManager.h"
#else
namespace PanelManager {
static void SetCameraClearColor4AllPanels(Color) {}
}
#endif

namespace {

constexpr float FADE_DISTANCE = 90, FAR_FADE_DISTANCE = 640; // where the light of the tunnel ends, and that of the sky

struct Registered {
	Ref<Material> material;
	AutoUpdateFlags flags;
};

// Holds addresses, not copies: the mesh data and its target must stay in place until DoUploadsNow
// has run.
struct Upload {
	const MeshData* meshData;
	EngMesh* engMesh;
	int flags;
};

struct State {
	std::vector<Registered> materials;
	std::unordered_map<const Object*, size_t> places; // in `materials`
	Color worldColor{0, 0, 0, 1};
	float hdr = 1;
	std::mutex locker;
	std::vector<Upload> uploadQueue;

	Registered* Find(const Ref<Material>& mat) {
		const auto found = places.find(mat.Get());
		return found == places.end() ? nullptr : &materials[found->second];
	}
	// Fills the gap with the last entry, so nothing else has to move, but the order changes. With
	// A, B, C, removing place 0 moves C there and sets its place to 0.
	void Remove(size_t place) {
		places.erase(materials[place].material.Get());
		// Without this test, removing the last entry would write its just erased key back into
		// `places`.
		if (place + 1 < materials.size()) {
			materials[place] = materials.back();
			places[materials[place].material.Get()] = place;
		}
		materials.pop_back();
	}
};

State& Get() { return PerApp<State>(); }

// A distance of 90 gives {90, 1/90, 180, 1/45}.
Vec4 FogOf(float distance) { return {distance, 1 / distance, 2 * distance, 2 / distance}; }

// What one frame writes, worked out once for all materials.
struct FrameValues {
	float hdr = Get().hdr;
	Vec4 frameSign, nearFog = FogOf(FADE_DISTANCE), farFog = FogOf(FAR_FADE_DISTANCE);
	Color worldColor = Get().worldColor;
	bool hasCamera = false;
	Vec4 cameraPosition, fogDimensions = RenderManager::calcFogDimensions(), effectValues{Tick::fElapsedGameTime()};

	FrameValues() {
		// Over four frames the signs run through all combinations.
		const auto sign = [](uint32_t frame) { return float(frame & 2) - 1; };
		// Frames 0 to 3 give the sign pairs (-1, -1), (-1, 1), (1, 1) and (1, -1), since `frame &
		// 2` is either 0 or 2.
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
		// GUI wins over the fog flags: such a material gets constant fog, whatever the world color
		// is.
		if (HasMask(flags, AutoUpdateFlags::GUI)) {
			material.Set(KeshMaterial::Property_FogInfo, Vec4{10000, 1, 1, 1});
			material.Set(KeshMaterial::Property_FogColor, Color{1, 1, 1, 1});
		} else if (HasMask(flags, AutoUpdateFlags::Fog | AutoUpdateFlags::Fog_2)) {
			const bool isFar = HasMask(flags, AutoUpdateFlags::Fog_2);
			material.Set(KeshMaterial::Property_FogInfo, isFar ? farFog : nearFog);
			material.Set(KeshMaterial::Property_FogColor, worldColor);
		}
		// Without a live camera, the material keeps the position that it was given last.
		if (hasCamera && HasMask(flags, AutoUpdateFlags::WorldCamera))
			material.Set(KeshMaterial::Property_WorldCameraInfo, cameraPosition);
		material.Set(KeshMaterial::Property_FogDimension, fogDimensions);
		material.Set(KeshMaterial::Property_EffectValues, effectValues);
	}
};

}

namespace RenderManager {

// Ignores dead materials and empty flags. The place of the new entry is the list size before the
// push, so both containers must change together. To register a material again with other flags,
// unregister it first.
void RegisterMaterial(const Ref<Material>& mat, AutoUpdateFlags flags) {
	if (flags == AutoUpdateFlags::None || !Alive(mat)) return;
	FrameValues().WriteTo(*mat, flags);
	State& state = Get();
	if (!state.places.try_emplace(mat.Get(), state.materials.size()).second)
		throw std::logic_error("A material was registered twice");
	state.materials.push_back({mat, flags});
}

void UnregisterMaterial(const Ref<Material>& mat) {
	const auto found = Get().places.find(mat.Get());
	if (found != Get().places.end()) Get().Remove(found->second);
}

void SetFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag) {
	if (Registered* registered = Get().Find(mat)) registered->flags = registered->flags | flag;
}

// An entry that has lost its last flag stays registered and still receives HDR, fog dimension and
// effect values.
void RemoveFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag) {
	if (Registered* registered = Get().Find(mat)) registered->flags = registered->flags & ~flag;
}

void UpdateAllMaterials(float gameTick) {
	PerApp<AmbientTexture>().Update(gameTick);
	State& state = Get();
	const FrameValues values;
	// Runs backwards because Remove moves the last entry into the gap: that one has been visited
	// already, so none is skipped or written twice.
	for (size_t i = state.materials.size(); i-- > 0;) {
		if (Alive(state.materials[i].material))
			values.WriteTo(*state.materials[i].material, state.materials[i].flags);
		else
			state.Remove(i);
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

void SetBrightnessMultiplier(float hdr) { Get().hdr = hdr; }

void Add2UploadQueue_T(const MeshData& meshData, EngMesh& engMesh, int flags) {
	std::lock_guard guard(Get().locker);
	Get().uploadQueue.push_back({&meshData, &engMesh, flags});
}

// Reads the queue without taking the lock, so adding must have ended before this is called.
void DoUploadsNow() {
	for (const Upload& upload : Get().uploadQueue)
		upload.engMesh->SetFrom(upload.meshData, upload.flags | MeshHelper::UploadMesh);
	Get().uploadQueue.clear();
}

ZelTexture GetAmbientTexture() { return {PerApp<AmbientTexture>().World(), ColorSet::Brown}; }
ZelTexture GetAmbientTexture_UI() { return {PerApp<AmbientTexture>().Pages(), ColorSet::Brown}; }

void AddAmbientRim(ColorSet color, ColorSet color2, Vec2 p0, Vec2 p1, float rimBrightness, float secBrightness) {
	// Only the middle of the segment counts: (-1, 1) to (1, 1) adds light at (0, 1).
	const Vec2 center = (p0 + p1) * 0.5f;
	PerApp<AmbientTexture>().Add({color, center, rimBrightness});
	if (secBrightness > 0) PerApp<AmbientTexture>().Add({color2, center, secBrightness});
}

}
