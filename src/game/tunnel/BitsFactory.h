#pragma once

class GameSpline;
class TurnSetup;

// Bends the paths of tunnel bits. Each starts at the origin and looks forward; the world moves it to its place.
namespace BitsFactory {

void createStraight(const TurnSetup& setup, GameSpline& path); // may roll
void createTurn(const TurnSetup& setup, GameSpline& path);
void createSpline(const TurnSetup& setup, GameSpline& path); // sways by chance, at least 100 metres long

}
