// Zip archives in memory and on disk.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace ZipHelpers {
std::vector<uint8_t> compressMemory(std::span<const uint8_t> data); // one entry, "test"
// The first entry; none when the archive is damaged, or holds more than any file of the game.
std::optional<std::vector<uint8_t>> decompressMemory(std::span<const uint8_t> archive);

bool compressFilename(const std::string& filename, const std::string& zipName);
void deflateFilename2(const std::string& zipFilename); // tells the log what an archive holds
}
