#include "devtools/CaptureFolder.h"

#include "engine/base/Log.h"
#include "engine/frame/App.h"
#include "engine/render/Pixels.h"
#include "persistence/FileIO.h"

namespace fs = std::filesystem;

fs::path CaptureFolder::Root() {
	const std::string& data = App::Settings().data;
	return fs::path(data.empty() ? FileIO::persistentRootPath() : data) / "DevTools";
}

std::optional<fs::path> CaptureFolder::Resolve(const fs::path& relative) {
	const fs::path normal = relative.lexically_normal();
	if (!normal.empty() && normal.is_relative() && *normal.begin() != "..") return Root() / normal;
	Log::Error("expected a path inside the capture folder", relative.string());
	return std::nullopt;
}

bool CaptureFolder::SavePng(const fs::path& relative, const Pixels& pixels) {
	const std::optional<fs::path> file = Resolve(relative);
	if (!file) return false;
	std::error_code ignored; // the write fails too, and reports it
	fs::create_directories(file->parent_path(), ignored);
	if (::SavePng(*file, pixels)) return true;
	Log::Error("could not write an image", file->string());
	return false;
}
