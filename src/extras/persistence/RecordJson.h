// Saved records as JSON text, for inspection and for loading from a text asset.
#pragma once

#include "persistence/Record.h"

#include <optional>
#include <string>
#include <string_view>

namespace FileIO {
std::string DocumentToJson(std::span<const uint8_t> document);
std::optional<std::vector<uint8_t>> JsonToDocument(std::string_view text);
std::optional<std::vector<uint8_t>> LoadJsonResource(std::string_view path);

template<class T> std::string JSONWarmup(const T& values) {
	std::vector<uint8_t> document;
	return ToBson(values, document) ? DocumentToJson(document) : "";
}

template<class T> bool JSONLoadResourceFile(std::string_view path, T& values) {
	T loaded;
	const auto document = LoadJsonResource(path);
	if (!document || !FromBson(*document, loaded)) return false;
	values = std::move(loaded);
	return true;
}
} // namespace FileIO
