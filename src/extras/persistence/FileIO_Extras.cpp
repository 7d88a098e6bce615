#include "extras/persistence/FileIO_Extras.h"

#include "core/containers/Strings.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderTexture.h"
#include "engine/resources/Resources.h"

#include <bson/bson.h>

namespace FileIO {
std::string GetWWWURI(std::string_view file, bool loadFromStreamingAssetsPath) {
	if (!loadFromStreamingAssetsPath) return STR::Fast("file://", file);
	std::string path = Resources::FileOf(file, "");
	path.pop_back(); // the dot before the empty extension
	return path;
}

std::string FixPathSlashes(std::string_view path) { return STR::FastReplace(path, '\\', '/'); }

std::vector<std::string> ReadLines_Resources(std::string_view path) {
	std::vector<std::string> lines;
	const auto text = LoadText(path);
	if (!text) return lines;
	for (size_t from = 0, end = 0; end != text->npos; from = end + 1) {
		end = text->find('\n', from);
		lines.push_back(text->substr(from, end - from));
	}
	return lines;
}

bool WritePNG(const std::string& file, const Texture& texture) {
	return SavePng(file, {texture.Width(), texture.Height(), texture.Pixels()});
}

bool WritePNG(const std::string& file, RenderTexture& texture) {
	return Graphics::Running() && SavePng(file, Graphics::Running()->Read(texture));
}

// Puts each member on its own line.
static std::string Indented(std::string_view json) {
	std::string text;
	size_t depth = 0;
	bool isQuoted = false, isEscaped = false;
	for (const char c : json) {
		if (!isQuoted && c == ' ' && text.ends_with('\t')) continue;
		if (!isQuoted && (c == '}' || c == ']') && text.ends_with(' ')) text.pop_back();
		if (!isQuoted && (c == '}' || c == ']')) text.append("\n").append(--depth, '\t');
		text += c;
		if (c == '"' && !isEscaped) isQuoted = !isQuoted;
		isEscaped = c == '\\' && !isEscaped;
		if (isQuoted) continue;
		if (c == '{' || c == '[') ++depth;
		if (c == '{' || c == '[' || c == ',') text.append("\n").append(depth, '\t');
	}
	return text;
}

std::string DocumentToJson(std::span<const uint8_t> document) {
	bson_t whole;
	if (!bson_init_static(&whole, document.data(), document.size())) return {};
	char* text = bson_as_relaxed_extended_json(&whole, nullptr);
	const std::string json = text ? Indented(text) : "";
	bson_free(text);
	return json;
}

std::optional<std::vector<uint8_t>> JsonToDocument(std::string_view text) {
	bson_t* document = bson_new_from_json(reinterpret_cast<const uint8_t*>(text.data()), ssize_t(text.size()), nullptr);
	if (!document) return std::nullopt;
	const uint8_t* bytes = bson_get_data(document);
	std::vector<uint8_t> read(bytes, bytes + document->len);
	bson_destroy(document);
	return read;
}

std::optional<std::vector<uint8_t>> LoadJsonResource(std::string_view path) {
	const auto text = LoadText(path);
	return text ? JsonToDocument(*text) : std::nullopt;
}
}
