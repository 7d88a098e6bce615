#include "game/flow/GameManager.h"

bool GameManager::IsGameRunningOrStarting() { return false; }
