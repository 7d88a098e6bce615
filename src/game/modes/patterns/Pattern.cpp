#include "game/modes/patterns/Pattern.h"

#include "game/modes/Logic_Base.h"

RecyclableRandomStates& Patterns::Generators(const Creator& me) { return *me.myLogic->randomGenerators; }

Vec2 Patterns::RandomCell(const Creator& me, RandomGenerator generator, int cellsPerAxis) {
	const float x = Generators(me).Float01_Quantized_Centered(generator, cellsPerAxis);
	const float y = Generators(me).Float01_Quantized_Centered(generator, cellsPerAxis);
	return {x, y};
}
