/*
 * Packs byte ranges and text into LZF blocks and unpacks them again through liblzf. A block
 * doesn't carry its unpacked length, so DecompressBytes guesses a buffer size and grows it on
 * demand, while CompressBytes allocates for the worst case at once. Both add the app-wide initial
 * size to their buffers.
 */
#include "persistence/LZFHelpers.h"

#include "engine/base/PerApp.h"

#include <cerrno>
#include <lzf.h>

namespace {
struct LzfSettings {
	int initialBuffer = 300;
};
constexpr size_t MAX_TEXT = 16 << 20;
} // namespace

namespace LZFHelpers {
int InitialCompressBufferSizeInBytes() { return PerApp<LzfSettings>().initialBuffer; }
void SetInitialCompressBufferSizeInBytes(int bytes) { PerApp<LzfSettings>().initialBuffer = bytes > 0 ? bytes : 0; }

std::vector<uint8_t> CompressBytes(std::span<const uint8_t> raw) {
	// Incompressible input grows, but by less than a sixteenth.
	std::vector<uint8_t> block(raw.size() + raw.size() / 16 + 64 + size_t(InitialCompressBufferSizeInBytes()));
	block.resize(lzf_compress(raw.data(), unsigned(raw.size()), block.data(), unsigned(block.size())));
	return block;
}

std::optional<std::vector<uint8_t>> DecompressBytes(std::span<const uint8_t> block, size_t limit) {
	if (block.empty()) return std::nullopt;
	// A 100-byte block with the default setting starts at 300 + 230 = 530 bytes, then tries 1060,
	// 2120 and so on, cut to `limit`.
	size_t capacity = size_t(InitialCompressBufferSizeInBytes()) + block.size() * 23 / 10;
	while (true) {
		capacity = capacity < limit ? capacity : limit;
		std::vector<uint8_t> raw(capacity);
		errno = 0;
		const unsigned length = lzf_decompress(block.data(), unsigned(block.size()), raw.data(), unsigned(raw.size()));
		if (length > 0) {
			raw.resize(length);
			return raw;
		}
		// E2BIG is liblzf's sign that the output didn't fit. Other errors mean a damaged block,
		// which more room can't help.
		if (errno != E2BIG || capacity == limit) return std::nullopt;
		capacity *= 2;
	}
}

std::vector<uint8_t> CompressString(std::string_view text) {
	return CompressBytes({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

std::string DecompressBytes2UTF8(std::span<const uint8_t> block) {
	const auto raw = DecompressBytes(block, MAX_TEXT);
	return raw ? std::string(raw->begin(), raw->end()) : std::string();
}
} // namespace LZFHelpers
