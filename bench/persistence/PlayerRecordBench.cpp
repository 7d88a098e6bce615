// Saving and loading a fully populated player record. The aim is 1 ms each, not counting the disk.
#include "persistence/PlayerBase.h"
#include "persistence/Record.h"
#include "persistence/SaveFile.h"

#include <benchmark/benchmark.h>

// The templates are instantiated in another source file. These lines keep the compiler from doing
// it here again, and linking fails if the signatures stop matching.
extern template bool ToBson(const PlayerBase&, std::vector<uint8_t>&);
extern template bool FromBson(std::span<const uint8_t>, PlayerBase&);

// Fills the record with 20 entries of each kind. The names differ, from name_of_something_0 to
// name_of_something_19, so that entries stored by name do not replace each other. The scores run
// from 100 to 119.
static PlayerBase FullPlayer() {
	PlayerBase player;
	player.userName = "default";
	Player_Pellucor& game = player.Games().Pellucor();
	for (int i = 0; i < 20; i++) {
		const std::string name = "name_of_something_" + std::to_string(i);
		game.AddWeaponShootCount(name);
		game.PersistentEnemyData(name, {name, i, i, i});
		game.PersistentLevelData(name);
		player.AchieveNow_Put2UnreportedQueue(name);
		player.ScoreBoard_SetNewValue(100 + i, name);
	}
	return player;
}

static void SavePlayer(benchmark::State& state) {
	const PlayerBase player = FullPlayer();
	std::vector<uint8_t> document;
	// The time covers both the conversion to BSON and the packing, but no file is written.
	for (auto _ : state) {
		ToBson(player, document);
		benchmark::DoNotOptimize(SaveFile::Pack(document));
	}
}
BENCHMARK(SavePlayer)->Name("persistence/save a full player (aim: 1 ms)")->Unit(benchmark::kMicrosecond);

static void LoadPlayer(benchmark::State& state) {
	std::vector<uint8_t> document;
	ToBson(FullPlayer(), document);
	// Packed once before the loop, so that only unpacking and parsing are timed.
	const auto file = SaveFile::Pack(document);
	for (auto _ : state) {
		// A new record each time, so that nothing is loaded over the entries of the iteration
		// before. Creating and destroying it counts too.
		PlayerBase player;
		FromBson(*SaveFile::Unpack(*file), player);
		benchmark::DoNotOptimize(player);
	}
}
BENCHMARK(LoadPlayer)->Name("persistence/load a full player (aim: 1 ms)")->Unit(benchmark::kMicrosecond);
