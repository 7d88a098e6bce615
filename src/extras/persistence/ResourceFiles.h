// Paths of asset files, and their text as lines.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace FileIO {
// The path of an asset, or else a "file://" URI.
std::string GetWWWURI(std::string_view file, bool loadFromStreamingAssetsPath);
std::string FixPathSlashes(std::string_view path); // "\" becomes "/"

std::vector<std::string> ReadLines_Resources(std::string_view path); // empty if the asset is missing
} // namespace FileIO
