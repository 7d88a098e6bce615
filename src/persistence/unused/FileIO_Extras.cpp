/*
 * Builds resource paths, reads text lines, writes PNG images and converts between JSON text and
 * BSON bytes; input that can't be parsed gives an empty result in either direction.
 */
#include "persistence/unused/FileIO_Extras.h"

#include "core/containers/Text.h"
#include "engine/render/Pixels.h"
#include "engine/render/Texture.h"
#include "engine/resources/Resources.h"

#include <bson/bson.h>
#include <sstream>

namespace FileIO {
std::string GetWWWURI(std::string_view file, bool loadFromStreamingAssetsPath) {
	if (!loadFromStreamingAssetsPath) return STR::Fast("file://", file);
	std::string path = Resources::FileOf(file, "");
	path.pop_back(); // the point before an ending
	return path;
}

std::string FixPathSlashes(std::string_view path) { return STR::FastReplace(path, '\\', '/'); }

std::vector<std::string> ReadLines_Resources(std::string_view path) {
	std::vector<std::string> lines;
	std::istringstream text(LoadText(path).value_or(""));
	// getline drops the line breaks, and a break at the very end adds no empty line. A missing
	// resource gives no lines.
	for (std::string line; std::getline(text, line);) lines.push_back(line);
	return lines;
}

bool WritePNG(const std::string& file, const Texture& texture) {
	return SavePng(file, {texture.Width(), texture.Height(), texture.Pixels()});
}

std::string DocumentToJson(std::span<const uint8_t> document) {
	bson_t whole;
	// Wraps the caller's bytes without copying them, so they must stay alive until the text is
	// made. It fails if the length stored in the document doesn't match the size.
	if (!bson_init_static(&whole, document.data(), document.size())) return {};
	char* text = bson_as_relaxed_extended_json(&whole, nullptr);
	const std::string json = text ? text : "";
	bson_free(text);
	return json;
}

std::optional<std::vector<uint8_t>> JsonToDocument(std::string_view text) {
	bson_t* document = bson_new_from_json(reinterpret_cast<const uint8_t*>(text.data()), ssize_t(text.size()), nullptr);
	if (!document) return std::nullopt;
	const uint8_t* bytes = bson_get_data(document);
	// The bytes belong to the document, so they are copied before it is destroyed.
	std::vector<uint8_t> read(bytes, bytes + document->len);
	bson_destroy(document);
	return read;
}

std::optional<std::vector<uint8_t>> LoadJsonResource(std::string_view path) {
	const auto text = LoadText(path);
	return text ? JsonToDocument(*text) : std::nullopt;
}
}
