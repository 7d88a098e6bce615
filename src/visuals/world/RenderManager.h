// Keeps the shader values of all that is drawn up to date: fog, world colour, time, and the light that the tunnel's
// rims throw on what flies between them. Also carries meshes that were built outside the main thread to the engine.
#pragma once

#include "engine/base/Math.h"
#include "mesh/AutoUpdateFlags.h"
#include "palette/ZelTexture.h"

class EngMesh;
class Material;
class MeshData;

namespace RenderManager {
using AutoUpdateFlags = ::AutoUpdateFlags;

// From now on the material follows the frame; at once for the first time. Nothing for flags None.
void RegisterMaterial(const Ref<Material>& mat, AutoUpdateFlags flags);
void UnregisterMaterial(const Ref<Material>& mat);
void SetFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag);
void RemoveFlagMaterial(const Ref<Material>& mat, AutoUpdateFlags flag);
void UpdateAllMaterials(float gameTick); // once a frame, after all that moves

// The colour that everything fades to in the distance, and that the cameras clear with.
void SetWorldColor(Color col);
Color WorldColor();
Vec4 calcFogDimensions();

void Add2UploadQueue_T(const MeshData& meshData, EngMesh& engMesh, int flags); // from any thread
void DoUploadsNow();

// The ambient texture: 4 x 4 colours, whose border pixels are twelve directions around the tunnel.
ZelTexture GetAmbientTexture();
ZelTexture GetAmbientTexture_UI(); // fixed colours, for bodies on pages
// Reports a rim near the player for this frame, by its ends in the tunnel's cross-section. A second brightness above 0
// adds the light of its second texture.
void AddAmbientRim(ColorSet color, ColorSet color2, Vec2 p0, Vec2 p1, float rimBrightness, float secBrightness);
}
