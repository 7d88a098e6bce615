// Zip archives in memory and on disk.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace ZipHelpers {
std::vector<uint8_t> compressMemory(std::span<const uint8_t> data); // one entry, "test"
// Returns the first entry. Fails if the archive is damaged or the entry exceeds 64 MiB.
std::optional<std::vector<uint8_t>> decompressMemory(std::span<const uint8_t> archive);

bool compressFilename(const std::string& filename, const std::string& zipName);
void deflateFilename2(const std::string& zipFilename); // logs the archive's entries
} // namespace ZipHelpers
