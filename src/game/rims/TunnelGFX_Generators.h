// The rim generators. Each adds one rim to a visual stream, on slots that are still free. A mode calls one or more of
// them whenever one of its streams fires.
#pragma once

#include "game/rims/TunnelGFX.h"

namespace TunnelGFX_Corners {
void CreateCorners_A(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
} // namespace TunnelGFX_Corners

namespace TunnelGFX_Centers {
void CreateTopBottom(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
void CreateSides(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
} // namespace TunnelGFX_Centers

namespace TunnelGFX_Sides {
void CreateAllSidesFull(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
} // namespace TunnelGFX_Sides

namespace TunnelGFX_Spiral {
void CreateSpiral(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
} // namespace TunnelGFX_Spiral

// Wide planes above and below the tunnel.
namespace TunnelGFX_Horizon {
void _eventTunnel_4_Horizon(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
} // namespace TunnelGFX_Horizon
namespace TunnelGFX_Plasma {
void _eventTunnel_5_Plasma(VisualComposite& composite, Reserver& stepper, const TunnelGFX::Config& config);
} // namespace TunnelGFX_Plasma

// These add a variation of the most recently created rim.
namespace TunnelGFX_Duplicate {
void SpiralEffect(Reserver& stepper, const TunnelGFX::Config& config);
void Duplicate2WavyEffect(Reserver& stepper, const TunnelGFX::Config& config);
void _clone_4_horizon(Reserver& stepper, std::vector<Vec2> copy);
void _clone_5_plasma(Reserver& stepper, std::vector<Vec2> copy);
} // namespace TunnelGFX_Duplicate
