// Packs plain values into bytes and back.
#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <type_traits>
#include <vector>

namespace ZELSerializers::Data {
template<class T>
concept PlainValue = std::is_trivially_copyable_v<T> && !std::is_pointer_v<T>;

// Each value is preceded by its size as a 32-bit integer.
template<PlainValue... Values> std::vector<uint8_t> StructToByteArray(const Values&... values) {
	std::vector<uint8_t> bytes;
	const auto append = [&](const auto& value) {
		const auto* start = reinterpret_cast<const uint8_t*>(&value);
		bytes.insert(bytes.end(), start, start + sizeof value);
	};
	((append(int32_t(sizeof values)), append(values)), ...);
	return bytes;
}

// Returns false if the sizes don't match. The values before the mismatch have been overwritten then.
template<PlainValue... Values> bool ByteArrayToStruct(std::span<const uint8_t> bytes, Values&... values) {
	const auto take = [&](auto& value) {
		if (bytes.size() < sizeof value) return false;
		std::memcpy(&value, bytes.data(), sizeof value);
		bytes = bytes.subspan(sizeof value);
		return true;
	};
	int32_t length = 0;
	return ((take(length) && length == int32_t(sizeof values) && take(values)) && ...) && bytes.empty();
}
} // namespace ZELSerializers::Data
