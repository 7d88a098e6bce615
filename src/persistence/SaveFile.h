// The save file format: a BSON document, compressed with LZF, scrambled and followed by a tag. No file access here.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace SaveFile {
// Far above any real record. Anything larger counts as damaged.
constexpr size_t MAX_SIZE = 4 << 20;

// Encodes a document. Fails if it is too large.
std::optional<std::vector<uint8_t>> Pack(std::span<const uint8_t> document);

// Decodes a file. Fails if it is damaged. A file without the tag is read as plain LZF.
std::optional<std::vector<uint8_t>> Unpack(std::span<const uint8_t> file);
} // namespace SaveFile
