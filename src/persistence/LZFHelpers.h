// LZF blocks: raw, without a header.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace LZFHelpers {
// Room that a block gets beyond the length of its input at first; set with the game's settings.
int InitialCompressBufferSizeInBytes();
void SetInitialCompressBufferSizeInBytes(int bytes);

std::vector<uint8_t> CompressBytes(std::span<const uint8_t> raw);
// None for a damaged block, and for one that unpacks to more than `limit`.
std::optional<std::vector<uint8_t>> DecompressBytes(std::span<const uint8_t> block, size_t limit);

std::vector<uint8_t> CompressString(std::string_view text);
std::string DecompressBytes2UTF8(std::span<const uint8_t> block); // empty for a damaged block
}
