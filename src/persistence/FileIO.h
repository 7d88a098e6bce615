// The game's files. Records are saved as "GameData/<name>.savegame" in the data folder: written beside the old file and
// then put in its place, so that a complete record is there at any moment. A file that can't be read is renamed to
// "….savegame.bad", never overwritten. Nothing here throws; what fails returns false.
#pragma once

#include "persistence/Record.h"

#include <optional>
#include <string>
#include <string_view>

namespace FileIO {
// Where the desktop keeps a program's data: "$XDG_DATA_HOME/pellucor", or "~/.local/share/pellucor".
std::string DefaultDataFolder();
// To be called before the first file is used; without it the default folder holds.
void SetDataFolder(std::string_view folder);

std::string persistentRootPath();     // the data folder, with a slash behind it
std::string PersistentGameSavePath(); // that of the save files

// Letters, digits and most signs; nothing that would lead out of the save folder.
bool IsUsableName(std::string_view recordName);

std::vector<uint8_t>& DocumentBuffer(); // kept between saves
bool SaveDocument(std::string_view recordName);
std::optional<std::vector<uint8_t>> LoadDocument(std::string_view recordName);
void SetAside(std::string_view recordName); // nothing for a missing or empty file

template<class T> bool JSONSaveFile(std::string_view recordName, const T& values) {
	return ToBson(values, DocumentBuffer()) && SaveDocument(recordName);
}

// On failure `values` stays as it is.
template<class T> bool JSONLoadFile(std::string_view recordName, T& values) {
	T loaded;
	const auto document = LoadDocument(recordName);
	if (!document || !FromBson(*document, loaded)) {
		SetAside(recordName);
		return false;
	}
	values = std::move(loaded);
	return true;
}

// Names of files are relative to the data folder.
bool WritePersistent(std::string_view file, std::span<const uint8_t> bytes);
std::optional<std::vector<uint8_t>> ReadPersistentBytes(std::string_view file); // creates a missing one, empty
bool ExistsPersistent(std::string_view file);
}
