#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <variant>

// Something that the platform offers beside the engine: a class of named calls. A call that it doesn't know answers
// false, an unknown getter no arrays.
class Plugin {
public:
	using Argument = std::variant<std::monostate, int, std::string_view>;
	using Array = std::variant<std::span<const float>, std::span<const int64_t>, std::span<const int32_t>,
							   std::span<const int16_t>, std::span<const uint8_t>>;

	virtual ~Plugin() = default;
	virtual bool Call(std::string_view method, Argument argument = {}) = 0;
	// Views of the plugin's own memory, good until the next call.
	virtual std::span<const Array> Arrays(std::string_view getter) = 0;
};

namespace PluginHost {
// By class name, written with dots or slashes; none where the machine has no such plugin.
Plugin* Find(std::string_view className);
// Answers for this class from now on, in place of a former one.
void Provide(std::string_view className, std::unique_ptr<Plugin> plugin);
}
