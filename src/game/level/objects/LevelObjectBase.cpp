#include "game/level/objects/LevelObjectBase.h"

void LevelObjectBase::ReAlignAll2World(Vec3) {}
