// Writes the per-frame shader values into the registered materials: fog, world color, time, flare dimming and ambient
// light. It also queues meshes built on other threads for upload.
#pragma once

#include "engine/base/Math.h"
#include "mesh/AutoUpdateFlags.h"
#include "palette/ZelTexture.h"

class EngMesh;
class Material;
class MeshData;

namespace RenderManager {
using AutoUpdateFlags = ::AutoUpdateFlags;

// Updates the material now and in every following frame. Does nothing for AutoUpdateFlags::None.
void RegisterMaterial(const Ref<Material>& mat, AutoUpdateFlags flags);
void UnregisterMaterial(const Ref<Material>& mat);
void SetFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag);
void RemoveFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag);
void UpdateAllMaterials(float gameTick); // once per frame, after everything has moved

// The fog color, which is also the cameras' clear color.
void SetWorldColor(Color col);
Color WorldColor();
Vec4 calcFogDimensions();

void Add2UploadQueue_T(const MeshData& meshData, EngMesh& engMesh, int flags); // thread-safe
void DoUploadsNow();

// See AmbientTexture.
ZelTexture GetAmbientTexture();
ZelTexture GetAmbientTexture_UI(); // fixed colors, for 3D objects in the UI
// Reports a rim near the player for this frame, by its ends in the tunnel's cross-section. With `secBrightness` above
// 0, its second color adds light too.
void AddAmbientRim(ColorSet color, ColorSet color2, Vec2 p0, Vec2 p1, float rimBrightness, float secBrightness);
} // namespace RenderManager
