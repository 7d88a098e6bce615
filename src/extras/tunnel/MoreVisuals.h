#pragma once

#include "game/rims/TunnelGFX.h"

// Further ways to decorate the tunnel. No mode uses them yet.
namespace VisualFactory {
// Gives all strips of the stream these textures, or one strip those of a pair.
void SetTexture2AllSetups(Reserver& stream, ColorSet color0, RimCurve type0, ColorSet color1, RimCurve type1);
void SetTexture2Setup(Reserver& stream, int index, const TunnelGFX::ColorPair& pair);
// Shows the slots above the path that are free, at two depths.
void testReserve(const VisualComposite& composite, Reserver& stream);
}

namespace TunnelGFX {
// A strip of grey stripes. Takes the points out of the list.
void Empty(Reserver& stream, std::vector<Vec2>& rims_pool);
}
