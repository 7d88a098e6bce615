// What happens when the player flies into a level object. Each handler also flashes the screen at the object.
#pragma once

class LevelObjectBase;

namespace TouchHandlers {

// Costs one shield point.
void onCollided_basic(LevelObjectBase& object);

// The pick-ups.
void onCollided_credit(LevelObjectBase& item);
void onCollided_shield(LevelObjectBase& item);
void onCollided_shieldmaxup(LevelObjectBase& item);
void onCollided_recharge(LevelObjectBase& item);
void onCollided_slowdown(LevelObjectBase& item);
void onCollided_speedup(LevelObjectBase& item);

} // namespace TouchHandlers
