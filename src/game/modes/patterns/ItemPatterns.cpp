#include "game/modes/patterns/ItemPatterns.h"

#include "core/helpers/RandomPicks.h"
#include "game/level/Placement.h"
#include "game/level/enemies/EnemySetups.h"
#include "math/ExtensionsIntFloatDouble.h"

#include <numeric>

using namespace EnemySetups;
using ExtensionsIntFloatDouble::MirrorAround;
using LevelCreator_BonusItems::createBonus_Item;
using enum RandomGenerator;

namespace Patterns {

namespace {

const std::vector<std::string_view> itemsAll = {ItemName_Credit,      ItemName_Shield,   ItemName_Recharge,
												ItemName_ShieldMaxUp, ItemName_SlowDown, ItemName_SpeedUp};

// One row per BonusGroup, one column per entry of itemsAll.
constexpr std::array<int, 6> itemWeights[] = {
	{1, 1, 1, 1, 1, 1}, // Any
	{1, 1, 1, 1, 0, 0}, // Tutorial
	{1, 1, 0, 0, 0, 0}, // BasicOnly
	{0, 2, 2, 1, 0, 0}, // Weapons
	{3, 4, 2, 1, 0, 0}, // Vurivaru
	{1, 3, 2, 1, 0, 0}, // Salder
};

void PlaceOnEvent(std::string_view refName, EventType even, const Creator& me) {
	if (even == EventType::Event) onItem_Any(refName, me);
}

} // namespace

std::string_view getRandomItem(int randomIndex, Creator::BonusGroup group) {
	const auto& weights = itemWeights[size_t(group) < std::size(itemWeights) ? size_t(group) : 0];
	return RandomItemWeighted(itemsAll, randomIndex, weights, std::reduce(weights.begin(), weights.end()));
}

void onItem_Bonus(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const Vec2 cell = RandomCell(me, Item_1st, 5);
	const int index = Generators(me).RangeInt1024(Item_2nd);
	if (Generators(me).Probability(Item_2nd, float(me.Probability())))
		createBonus_Item(*me.myStepper, getRandomItem(index, me.ItemGroup()), cell.x, cell.y);
}

void onItem_SpeedDoubleChoice(EventType even, const Creator& me) {
	if (even != EventType::Event) return;
	const Vec2 cell = RandomCell(me, Item_1st, 4);
	createBonus_Item(*me.myStepper, ItemName_SpeedUp, cell.x, cell.y);
	createBonus_Item(*me.myStepper, ItemName_SlowDown, MirrorAround(cell.x, 0.5f), MirrorAround(cell.y, 0.5f));
}

void onItem_Any(std::string_view refName, const Creator& me) {
	const Vec2 cell = RandomCell(me, Item_2nd, 12);
	createBonus_Item(*me.myStepper, refName, cell.x, cell.y);
}

void onItem_Credit(EventType even, const Creator& me) { PlaceOnEvent(ItemName_Credit, even, me); }
void onItem_Shield(EventType even, const Creator& me) { PlaceOnEvent(ItemName_Shield, even, me); }
void onItem_Recharge(EventType even, const Creator& me) { PlaceOnEvent(ItemName_Recharge, even, me); }
void onItem_ShiedMaxUp(EventType even, const Creator& me) { PlaceOnEvent(ItemName_ShieldMaxUp, even, me); }
void onItem_Slowdown(EventType even, const Creator& me) { PlaceOnEvent(ItemName_SlowDown, even, me); }
void onItem_Speedup(EventType even, const Creator& me) { PlaceOnEvent(ItemName_SpeedUp, even, me); }

} // namespace Patterns
