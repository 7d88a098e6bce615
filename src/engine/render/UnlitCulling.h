// Finds what would not change a pixel, and so needn't be rasterized. On a software rasterizer a black pixel costs as
// much as a lit one, and most of the sky is black most of the time.
#pragma once

class Camera;
class Material;

// False for a glow that has faded out, and for a sky dome that has faded to the camera's clear color.
bool CanBeSeen(const Material& material, const Camera& camera);

// The v below which the vignette takes all light from a sky material. 0 if all of it must be drawn.
float SkyLitFrom(const Material& material, const Camera& camera);
