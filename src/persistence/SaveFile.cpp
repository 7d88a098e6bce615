#include "persistence/SaveFile.h"

#include "persistence/LZFHelpers.h"

#include <algorithm>
#include <string_view>

namespace {
// Existing save files depend on these values. Never change them.
constexpr std::string_view TAG = "SAVEGMv1";
constexpr uint8_t SCRAMBLE_FACTOR = 37, SCRAMBLE_OFFSET = 91;

// The same call scrambles and unscrambles.
void Scramble(std::span<uint8_t> bytes) {
	uint8_t key = SCRAMBLE_OFFSET;
	for (uint8_t& byte : bytes) {
		byte ^= key;
		key = uint8_t(key + SCRAMBLE_FACTOR);
	}
}

bool EndsWithTag(std::span<const uint8_t> file) {
	return file.size() >= TAG.size() && std::equal(TAG.begin(), TAG.end(), file.end() - ptrdiff_t(TAG.size()));
}
} // namespace

namespace SaveFile {
std::optional<std::vector<uint8_t>> Pack(std::span<const uint8_t> document) {
	if (document.size() > MAX_SIZE) return std::nullopt;
	std::vector<uint8_t> file = LZFHelpers::CompressBytes(document);
	if (file.empty()) return std::nullopt;
	Scramble(file);
	file.insert(file.end(), TAG.begin(), TAG.end());
	return file;
}

std::optional<std::vector<uint8_t>> Unpack(std::span<const uint8_t> file) {
	if (!EndsWithTag(file)) return LZFHelpers::DecompressBytes(file, MAX_SIZE);
	std::vector<uint8_t> block(file.begin(), file.end() - ptrdiff_t(TAG.size()));
	Scramble(block);
	return LZFHelpers::DecompressBytes(block, MAX_SIZE);
}
} // namespace SaveFile
