#pragma once

#include <filesystem>

// A new, empty folder that no other run uses or has used. It is removed with this object, but a killed test leaves it.
class TempFolder {
public:
	explicit TempFolder(const std::filesystem::path& parent = std::filesystem::temp_directory_path());
	~TempFolder();
	TempFolder(const TempFolder&) = delete;

	const std::filesystem::path path;
};
