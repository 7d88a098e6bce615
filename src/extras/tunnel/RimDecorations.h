#pragma once

#include "game/rims/TunnelGFX.h"

// Rim decorations that no game mode uses.
namespace VisualFactory {
// Replace the textures of every rim of the stream, or of one.
void SetTexture2AllSetups(Reserver& stream, ColorSet color0, RimCurve type0, ColorSet color1, RimCurve type1);
void SetTexture2Setup(Reserver& stream, int index, const TunnelGFX::ColorPair& pair);
// Shows the free slots above the path, at two depths.
void testReserve(const VisualComposite& composite, Reserver& stream);
} // namespace VisualFactory

namespace TunnelGFX {
// Adds a rim with gray stripes. Consumes the points.
void Empty(Reserver& stream, std::vector<Vec2>& rims_pool);
} // namespace TunnelGFX
