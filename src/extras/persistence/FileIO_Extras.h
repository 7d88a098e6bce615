// What else files are good for.
#pragma once

#include "persistence/Record.h"

#include <optional>
#include <string>
#include <string_view>

class RenderTexture;
class Texture;

namespace FileIO {
// An address for the engine: of an asset, or of any file.
std::string GetWWWURI(std::string_view file, bool loadFromStreamingAssetsPath);
std::string FixPathSlashes(std::string_view path); // "\" becomes "/"

std::vector<std::string> ReadLines_Resources(std::string_view path); // of a text asset; none when it is missing
bool WritePNG(const std::string& file, const Texture& texture);
bool WritePNG(const std::string& file, RenderTexture& texture);

// Records as JSON text: to look at, and to be read from a text asset.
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
}
