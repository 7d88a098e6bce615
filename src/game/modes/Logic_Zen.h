#pragma once

// Art mode: a flight without fights, by itself. The page over it lends the player two sliders.
namespace Logic_Zen {
void SetUserTurnRate(float rate); // how strongly the tunnel bends
}
