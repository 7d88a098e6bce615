#include "support/TempFolder.h"

#include <cerrno>
#include <cstdlib>
#include <system_error>

static std::filesystem::path Create(const std::filesystem::path& parent) {
	std::string name = parent / "pellucor-test-XXXXXX";
	if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
	return name;
}

TempFolder::TempFolder(const std::filesystem::path& parent) : path(Create(parent)) {}

TempFolder::~TempFolder() { std::filesystem::remove_all(path); }
