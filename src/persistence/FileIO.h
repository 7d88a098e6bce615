// File access in the data folder. A record is saved as "GameData/<name>.savegame" by writing a temporary file and
// renaming it, so a crash never leaves half a record; one that equals its file isn't written again. A damaged file is
// renamed to "<name>.savegame.bad". A file that exists but can't be read is left alone, and its record isn't saved.
// Nothing here throws.
#pragma once

#include "persistence/Record.h"

#include <optional>
#include <string>
#include <string_view>

namespace FileIO {
// "$XDG_DATA_HOME/pellucor", or "~/.local/share/pellucor".
std::string DefaultDataFolder();
// Replaces the default folder. Call it before the first file access.
void SetDataFolder(std::string_view folder);

std::string persistentRootPath();     // the data folder, with a trailing slash
std::string PersistentGameSavePath(); // the folder of the save files

// False for a name that could lead out of the save folder.
bool IsUsableName(std::string_view recordName);

std::vector<uint8_t>& DocumentBuffer(); // the BSON that SaveDocument writes; reused between saves
bool SaveDocument(std::string_view recordName);
std::optional<std::vector<uint8_t>> LoadDocument(std::string_view recordName);
void SetAside(std::string_view recordName); // renames a damaged file; ignores a missing, empty or unreadable one

template<class T> bool JSONSaveFile(std::string_view recordName, const T& values) {
	return ToBson(values, DocumentBuffer()) && SaveDocument(recordName);
}

// On failure `values` is unchanged.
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

// File names are relative to the data folder.
bool WritePersistent(std::string_view file, std::span<const uint8_t> bytes);
std::optional<std::vector<uint8_t>> ReadPersistentBytes(std::string_view file); // creates a missing file, empty
bool ExistsPersistent(std::string_view file);
} // namespace FileIO
