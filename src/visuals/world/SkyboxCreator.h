// The landscape behind the tunnel: sky and ground in a sunny and a dark half, a horizon with towers and pyramids, and a
// grid far below. The far parts ride with the camera; the grid moves against the flight and wraps around, so nobody
// ever reaches an end of it. It lights up where the tunnel is dark.
#pragma once

#include "engine/base/Math.h"

#include <memory>

class EngMesh;
class SceneObject;
template<class T> class Ref;

namespace SkyboxCreator {
constexpr float SkyboxDistance() { return 800; }
constexpr float SkyboxFadeOut() { return 0.8f * SkyboxDistance(); }    // where its fog is thickest
constexpr float WrappingWorldSize() { return 1.2f * SkyboxFadeOut(); } // half the edge of the cube that wraps
constexpr float groundGridLevel() { return -90; }

void CreateBox(); // nothing when it is there already
inline void Warmup() { CreateBox(); }

void SetSkyboxBrightness(float wantedPower); // follows slowly; 0 hides everything

// --- Once a frame, in this order
void UpdateMovement_AlignToCamera();
void UpdateInfiniteScroller();
void UpdateMovement_FakeOffset(Vec3 playerThisFrameOffset);

void ReAlignSkybox(Vec3 tryOffset); // the world was moved back to the origin
float Distance2SkyBoxY();

// --- For more that stands in the landscape
SceneObject& rootRollingSkybox();
SceneObject& rootSkyboxCamParented();
void AddLight(std::unique_ptr<EngMesh> mesh, float power); // shines with the rest, by this part of its brightness
void AddRolling(const Ref<SceneObject>& object, Vec3 place);
}
