#pragma once

// Art mode: an automated flight without combat. Its HUD has sliders for speed and turn rate.
namespace Logic_Zen {
void SetUserTurnRate(float rate); // how strongly the tunnel bends
} // namespace Logic_Zen
