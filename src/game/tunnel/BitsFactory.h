#pragma once

class GameSpline;
class TurnSetup;

// Builds the paths of tunnel bits in local space: from the origin, facing +z. World::insertBitToEnd() aligns them.
namespace BitsFactory {

void createStraight(const TurnSetup& setup, GameSpline& path); // may roll
void createTurn(const TurnSetup& setup, GameSpline& path);
void createSpline(const TurnSetup& setup, GameSpline& path); // sways randomly; at least 100 meters long

} // namespace BitsFactory
