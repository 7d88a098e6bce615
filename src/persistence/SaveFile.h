// What a save file is made of: a record's BSON document, packed with LZF, scrambled, and closed by a tag. Pure bytes.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace SaveFile {
// No record comes near this size: what claims to be larger is damaged.
constexpr size_t MAX_SIZE = 4 << 20;

// The whole file for a document; none when it is too large.
std::optional<std::vector<uint8_t>> Pack(std::span<const uint8_t> document);

// The document in a file; none when the file is damaged. A file without the tag is taken as plain LZF.
std::optional<std::vector<uint8_t>> Unpack(std::span<const uint8_t> file);
}
