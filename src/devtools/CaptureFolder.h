// The only place that developer tools write to: "DevTools" in the game's data folder.
#pragma once

#include <filesystem>
#include <optional>

struct Pixels;

namespace CaptureFolder {
std::filesystem::path Root();

// The full path of a file or folder below the root. Logs an error and gives nullopt if `relative` is empty, absolute or
// leads upwards.
std::optional<std::filesystem::path> Resolve(const std::filesystem::path& relative);

// Creates missing folders. Logs an error and returns false if the file could not be written.
bool SavePng(const std::filesystem::path& relative, const Pixels& pixels);
} // namespace CaptureFolder
