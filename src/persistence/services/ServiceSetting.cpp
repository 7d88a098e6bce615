/*
 * Parses a text resource into one map of names and values, which lookups read and overrides
 * change.
 */
#include "persistence/services/ServiceSetting.h"

#include "engine/base/PerApp.h"
#include "engine/resources/Resources.h"

#include <map>
#include <sstream>

namespace {
struct Settings {
	std::map<std::string, std::string, std::less<>> values;

	Settings() {
		std::istringstream file(LoadText("Pellucor/Services").value_or(""));
		for (std::string line; std::getline(file, line);) {
			std::istringstream text(line);
			std::string name, value;
			// Skips comment lines and names without a value. Inner spaces of a value survive,
			// those around it don't, and emplace keeps the first of two lines with the same name.
			if (text >> name && !name.starts_with('#') && std::getline(text >> std::ws, value))
				values.emplace(name, value.substr(0, value.find_last_not_of(" \t\r") + 1));
		}
	}
};
} // namespace

std::string ServiceSetting(std::string_view name) {
	const auto& values = PerApp<Settings>().values;
	const auto found = values.find(name);
	return found == values.end() ? std::string() : found->second;
}

void SetServiceSetting(std::string_view name, std::string_view value) {
	PerApp<Settings>().values[std::string(name)] = value;
}
