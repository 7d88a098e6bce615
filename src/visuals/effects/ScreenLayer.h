#pragma once

#include "engine/render/Camera.h"

// The depth at which lens flares and full-screen effects are drawn: just far enough not to be clipped.
inline float ScreenLayerDepth(const Camera& camera) { return camera.nearPlane + 0.06f; }
