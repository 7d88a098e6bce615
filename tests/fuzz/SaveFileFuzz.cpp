// Reads arbitrary bytes as every kind of saved record. Built and run by tests/fuzz/run.
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerBase.h"
#include "persistence/Record.h"
#include "persistence/SaveFile.h"

#include <cstring>
#include <fstream>

using Bytes = std::vector<uint8_t>;

extern template bool ToBson(const PlayerBase&, Bytes&);
extern template bool FromBson(std::span<const uint8_t>, PlayerBase&);
extern template bool ToBson(const ConfigPersistentData&, Bytes&);
extern template bool FromBson(std::span<const uint8_t>, ConfigPersistentData&);

template<class T> static void ReadAs(std::span<const uint8_t> document) {
	T record;
	FromBson(document, record);
}

static void KeepCase(const char* name, const Bytes& bytes) {
	std::ofstream(std::string("cases/") + name, std::ios::binary)
		.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
}

// Seeds the corpus with valid files.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
	PlayerBase player;
	player.userName = "default";
	player.AchieveNow_Put2UnreportedQueue("first");
	player.ScoreBoard_SetNewValue(5, "board");
	player.PersistentEnemyData("turret", {1, 2});
	player.Analytics();
	player.Games().Pellucor().AddWeaponShootCount("laser");
	player.Games().Pellucor().PersistentLevelData("level");
	player.Games().Pellucor().PersistentEnemyData("turret");
	Bytes document;
	ToBson(player, document);
	KeepCase("player", document);
	KeepCase("packedplayer", *SaveFile::Pack(document));
	ToBson(ConfigPersistentData(), document);
	KeepCase("settings", document);
	KeepCase("packedsettings", *SaveFile::Pack(document));
	return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
	if (const auto document = SaveFile::Unpack({data, size})) {
		ReadAs<PlayerBase>(*document);
		ReadAs<ConfigPersistentData>(*document);
	}
	// Compression hides the BSON from the fuzzer, so also try the input as a bare document with a valid length.
	Bytes bare(data, data + size);
	if (size < 5) return 0;
	const auto length = uint32_t(size);
	std::memcpy(bare.data(), &length, sizeof length);
	ReadAs<PlayerBase>(bare);
	ReadAs<ConfigPersistentData>(bare);
	return 0;
}
