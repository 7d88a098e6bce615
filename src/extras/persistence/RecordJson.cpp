#include "extras/persistence/RecordJson.h"

#include "engine/resources/Resources.h"

#include <bson/bson.h>

namespace FileIO {
// Puts each member on its own line.
static std::string Indented(std::string_view json) {
	std::string text;
	size_t depth = 0;
	bool isQuoted = false, isEscaped = false;
	const auto startLine = [&] { text.append("\n").append(depth, '\t'); };
	for (const char c : json) {
		if (isQuoted) {
			text += c;
			if (c == '"' && !isEscaped) isQuoted = false;
			isEscaped = c == '\\' && !isEscaped;
		} else if (c == '{' || c == '[') {
			text += c;
			++depth;
			startLine();
		} else if (c == '}' || c == ']') {
			if (text.ends_with(' ')) text.pop_back();
			--depth;
			startLine();
			text += c;
		} else if (c == ',') {
			text += c;
			startLine();
		} else if (c == ' ') {
			if (!text.ends_with('\t')) text += c; // no space after the indentation
		} else {
			text += c;
			isQuoted = c == '"';
		}
	}
	return text;
}

std::string DocumentToJson(std::span<const uint8_t> document) {
	bson_t whole;
	if (document.empty() || !bson_init_static(&whole, document.data(), document.size())) return {};
	char* text = bson_as_relaxed_extended_json(&whole, nullptr);
	const std::string json = text ? Indented(text) : "";
	bson_free(text);
	return json;
}

std::optional<std::vector<uint8_t>> JsonToDocument(std::string_view text) {
	if (text.empty()) return std::nullopt;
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
} // namespace FileIO
