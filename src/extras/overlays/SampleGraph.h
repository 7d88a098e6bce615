#pragma once

#include "engine/base/Math.h"

#include <span>

class Camera;

// A debug graph of timed samples, such as sensor readings, drawn as lines over a camera's image. Call Start, Render and
// End from the camera's OnPostRender.
namespace ZELGL::Lines {
void Start(Camera& camera);
// Plots x, y and z of the samples, one above the other, over their time in w. The oldest sample comes first; `time`
// lies at the right edge. Lengths are in pixels of a screen that is 2550 high. `colorAlpha` false draws faintly.
void Render(std::span<const Vec4> samples, float startY, float ySpacing, float yScale, float time, bool colorAlpha);
void End(); // draws the lines

Color GetColor(int channel, float alpha); // pale red, green and blue
} // namespace ZELGL::Lines
