// LZF blocks: raw, without a header.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace LZFHelpers {
// Extra bytes in the output buffer, beyond the size estimated from the input.
int InitialCompressBufferSizeInBytes();
void SetInitialCompressBufferSizeInBytes(int bytes);

std::vector<uint8_t> CompressBytes(std::span<const uint8_t> raw);
// Fails for a damaged block, and for one that decompresses to more than `limit` bytes.
std::optional<std::vector<uint8_t>> DecompressBytes(std::span<const uint8_t> block, size_t limit);

std::vector<uint8_t> CompressString(std::string_view text);
std::string DecompressBytes2UTF8(std::span<const uint8_t> block); // empty for a damaged block
} // namespace LZFHelpers
