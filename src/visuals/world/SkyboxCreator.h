// The landscape behind the tunnel: sky and ground with a sunny and a dark half, a horizon with towers and pyramids, and
// a grid far below. The distant parts follow the camera, while the grid scrolls and wraps around endlessly. It is
// brightest where the tunnel is dark.
#pragma once

#include "engine/base/Math.h"

#include <memory>

class EngMesh;
class SceneObject;
template<class T> class Ref;

namespace SkyboxCreator {
constexpr float SkyboxDistance() { return 800; }
constexpr float SkyboxFadeOut() { return 0.8f * SkyboxDistance(); }    // its fog distance
constexpr float WrappingWorldSize() { return 1.2f * SkyboxFadeOut(); } // half the size of the cube in which it wraps
constexpr float groundGridLevel() { return -90; }

void CreateBox(); // does nothing if it exists
inline void Warmup() { CreateBox(); }

void SetSkyboxBrightness(float wantedPower); // smoothed over time; 0 hides the skybox

// --- Call these once per frame, in this order
void UpdateMovement_AlignToCamera();
void UpdateInfiniteScroller();
void UpdateMovement_FakeOffset(Vec3 playerThisFrameOffset);

void ReAlignSkybox(Vec3 tryOffset); // after a floating-origin shift
float Distance2SkyBoxY();

// --- For adding further objects to the landscape
SceneObject& rootRollingSkybox();
SceneObject& rootSkyboxCamParented();
void AddLight(std::unique_ptr<EngMesh> mesh, float power); // `power` is its factor on the skybox's brightness
void AddRolling(const Ref<SceneObject>& object, Vec3 position);
} // namespace SkyboxCreator
