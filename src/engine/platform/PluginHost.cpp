#include "engine/platform/PluginHost.h"

#include "engine/base/PerApp.h"
#include "engine/input/SensorPlugin.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {
struct Provided {
	std::string className;
	std::unique_ptr<Plugin> plugin;
};

struct Plugins {
	std::vector<Provided> all;
	Plugins() { all.push_back({std::string(SensorPlugin::CLASS_NAME), std::make_unique<SensorPlugin>()}); }
};

bool SameClass(std::string_view a, std::string_view b) {
	return std::equal(a.begin(), a.end(), b.begin(), b.end(),
					  [](char x, char y) { return x == y || (x == '/' && y == '.') || (x == '.' && y == '/'); });
}

Provided* Search(std::string_view className) {
	for (Provided& provided : PerApp<Plugins>().all)
		if (SameClass(provided.className, className)) return &provided;
	return nullptr;
}
} // namespace

Plugin* PluginHost::Find(std::string_view className) {
	Provided* provided = Search(className);
	return provided ? provided->plugin.get() : nullptr;
}

void PluginHost::Provide(std::string_view className, std::unique_ptr<Plugin> plugin) {
	if (Provided* provided = Search(className))
		provided->plugin = std::move(plugin);
	else
		PerApp<Plugins>().all.push_back({std::string(className), std::move(plugin)});
}
