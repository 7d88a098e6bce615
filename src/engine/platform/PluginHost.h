#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <variant>

// A platform service that is called by method name. An unknown method returns false, an unknown getter no arrays.
class Plugin {
public:
	using Argument = std::variant<std::monostate, int, std::string_view>;
	using Array = std::variant<std::span<const float>, std::span<const int64_t>, std::span<const int32_t>,
							   std::span<const int16_t>, std::span<const uint8_t>>;

	virtual ~Plugin() = default;
	virtual bool Call(std::string_view method, Argument argument = {}) = 0;
	// Returns views of the plugin's own memory, valid until the next call.
	virtual std::span<const Array> Arrays(std::string_view getter) = 0;
};

namespace PluginHost {
// Looks a plugin up by its class name, written with dots or slashes. Null if there is no such plugin.
Plugin* Find(std::string_view className);
// Registers a plugin, replacing any earlier one of that class name. That one isn't destroyed, since it may be running.
void Provide(std::string_view className, std::unique_ptr<Plugin> plugin);
} // namespace PluginHost
