#include "extras/persistence/ZipHelpers.h"

#include "core/containers/Strings.h"
#include "engine/base/Log.h"

#include <fstream>
#include <sstream>
#include <string_view>
#include <zlib.h>

using Bytes = std::vector<uint8_t>;

namespace {
constexpr uint32_t ENTRY = 0x04034b50;
constexpr uint32_t SIZES = 0x08074b50;
constexpr uint32_t DIRECTORY = 0x02014b50;
constexpr uint32_t END = 0x06054b50;
constexpr uint16_t VERSION = 20, STORED = 0, DEFLATED = 8, SIZES_FOLLOW = 8;
constexpr size_t MAX_SIZE = 64 << 20;

// Zip archives are little-endian.
template<class T> void Put(Bytes& to, T value) {
	for (size_t i = 0; i < sizeof(T); i++) to.push_back(uint8_t(uint64_t(value) >> 8 * i));
}

// Reading past the end gives zeros and clears `isWhole`.
struct Reader {
	std::span<const uint8_t> rest;
	bool isWhole = true;

	std::span<const uint8_t> Take(size_t count) {
		if (count > rest.size()) isWhole = false;
		const auto taken = rest.subspan(0, std::min(count, rest.size()));
		rest = rest.subspan(taken.size());
		return taken;
	}
	template<class T> T Get() {
		uint64_t value = 0;
		const auto bytes = Take(sizeof(T));
		for (size_t i = 0; i < bytes.size(); i++) value |= uint64_t(bytes[i]) << 8 * i;
		return T(value);
	}
};

Bytes Deflate(std::span<const uint8_t> data) {
	z_stream stream{};
	deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
	Bytes packed(deflateBound(&stream, data.size()));
	stream.next_in = const_cast<uint8_t*>(data.data());
	stream.avail_in = uInt(data.size());
	stream.next_out = packed.data();
	stream.avail_out = uInt(packed.size());
	deflate(&stream, Z_FINISH);
	packed.resize(stream.total_out);
	deflateEnd(&stream);
	return packed;
}

// Also returns the compressed size, which streamed archives store only after the data.
std::optional<Bytes> Inflate(std::span<const uint8_t> packed, size_t& packedSize) {
	z_stream stream{};
	inflateInit2(&stream, -MAX_WBITS);
	stream.next_in = const_cast<uint8_t*>(packed.data());
	stream.avail_in = uInt(packed.size());
	Bytes data;
	int result = Z_OK;
	while (result == Z_OK && data.size() < MAX_SIZE) {
		data.resize(std::max(data.size() * 2, size_t(4096)));
		stream.next_out = data.data() + stream.total_out;
		stream.avail_out = uInt(data.size() - stream.total_out);
		result = inflate(&stream, Z_NO_FLUSH);
	}
	inflateEnd(&stream);
	packedSize = stream.total_in;
	data.resize(stream.total_out);
	return result == Z_STREAM_END ? std::optional(data) : std::nullopt;
}

struct Entry {
	std::string name;
	size_t packedSize = 0, size = 0;
	std::optional<Bytes> data;
};

std::optional<Entry> ReadEntry(Reader& archive) {
	if (archive.Get<uint32_t>() != ENTRY) return std::nullopt;
	archive.Take(2); // version
	const bool isStreamed = archive.Get<uint16_t>() & SIZES_FOLLOW;
	const auto method = archive.Get<uint16_t>();
	archive.Take(4); // time and date
	auto checksum = archive.Get<uint32_t>();
	auto packedSize = archive.Get<uint32_t>();
	auto size = archive.Get<uint32_t>();
	const auto nameLength = archive.Get<uint16_t>();
	const auto extraLength = archive.Get<uint16_t>();
	const auto name = archive.Take(nameLength);
	archive.Take(extraLength);

	Entry entry{std::string(name.begin(), name.end()), packedSize, size, {}};
	if (method == DEFLATED) entry.data = Inflate(archive.rest, entry.packedSize);
	const auto packed = archive.Take(entry.packedSize);
	if (method == STORED) entry.data = Bytes(packed.begin(), packed.end());
	if (isStreamed) {
		checksum = archive.Get<uint32_t>();
		if (checksum == SIZES) checksum = archive.Get<uint32_t>(); // the signature is optional
		packedSize = archive.Get<uint32_t>();
		entry.size = size = archive.Get<uint32_t>();
	}
	if (!archive.isWhole || entry.packedSize != packedSize) return std::nullopt;
	if (entry.data && (entry.data->size() != size || crc32(0, entry.data->data(), uInt(size)) != checksum))
		entry.data.reset();
	return entry;
}

Bytes WriteArchive(std::string_view name, std::span<const uint8_t> data) {
	const Bytes packed = Deflate(data);
	// These fields appear in both the local header and the central directory.
	const auto describe = [&](Bytes& to) {
		Put(to, VERSION);
		Put<uint16_t>(to, 0);
		Put(to, DEFLATED);
		Put<uint32_t>(to, 0x00210000); // the first of January 1980
		Put(to, uint32_t(crc32(0, data.data(), uInt(data.size()))));
		Put(to, uint32_t(packed.size()));
		Put(to, uint32_t(data.size()));
		Put(to, uint16_t(name.size()));
		Put<uint16_t>(to, 0);
	};
	Bytes archive;
	Put(archive, ENTRY);
	describe(archive);
	archive.insert(archive.end(), name.begin(), name.end());
	archive.insert(archive.end(), packed.begin(), packed.end());

	const size_t directory = archive.size();
	Put(archive, DIRECTORY);
	Put(archive, VERSION);
	describe(archive);
	archive.insert(archive.end(), 14, 0); // no comment, disk 0, no attributes, offset 0
	archive.insert(archive.end(), name.begin(), name.end());
	const size_t end = archive.size();
	Put(archive, END);
	Put<uint32_t>(archive, 0);
	Put<uint16_t>(archive, 1);
	Put<uint16_t>(archive, 1);
	Put(archive, uint32_t(end - directory));
	Put(archive, uint32_t(directory));
	Put<uint16_t>(archive, 0);
	return archive;
}

// Fails for what can't be read to its end, such as a folder.
std::optional<Bytes> ReadFile(const std::string& filename) {
	std::ifstream file(filename, std::ios::binary);
	std::ostringstream contents;
	file >> std::noskipws >> contents.rdbuf();
	if (!file.eof()) return std::nullopt;
	const std::string text = contents.str();
	return Bytes(text.begin(), text.end());
}

std::string_view stripDriveLetter(std::string_view path) {
	return path.size() > 1 && path[1] == ':' ? path.substr(2) : path;
}
} // namespace

namespace ZipHelpers {
Bytes compressMemory(std::span<const uint8_t> data) { return WriteArchive("test", data); }

std::optional<Bytes> decompressMemory(std::span<const uint8_t> archive) {
	Reader reader{archive};
	const auto entry = ReadEntry(reader);
	return entry ? entry->data : std::nullopt;
}

bool compressFilename(const std::string& filename, const std::string& zipName) {
	const auto data = ReadFile(filename);
	if (!data) return false;
	const Bytes archive = WriteArchive(stripDriveLetter(filename), *data);
	std::ofstream out(zipName, std::ios::binary);
	out.write(reinterpret_cast<const char*>(archive.data()), std::streamsize(archive.size()));
	return bool(out.flush());
}

void deflateFilename2(const std::string& zipFilename) {
	const Bytes archive = ReadFile(zipFilename).value_or(Bytes());
	Reader reader{archive};
	while (const auto entry = ReadEntry(reader))
		Log::Info(STR::Fast(entry->name, " ", entry->packedSize, " ", entry->size, " ",
							entry->data ? entry->data->size() : 0));
}
} // namespace ZipHelpers
