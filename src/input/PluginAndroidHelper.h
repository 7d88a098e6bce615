#pragma once

#include "engine/platform/PluginHost.h"

#include <algorithm>

// Takes over the arrays that the platform's plugins hand out.
namespace PluginAndroidHelper {
// Copies as much as both have; what a plugin doesn't deliver keeps its last contents.
template<class T> void Fill(std::span<T> to, const Plugin::Array& from) {
	if (const auto* values = std::get_if<std::span<const T>>(&from))
		std::copy_n(values->begin(), std::min(values->size(), to.size()), to.begin());
}

// The touches that an input plugin has recorded beside those of the frame.
void ReadInput(std::span<uint8_t> bufferReadWritePos, std::span<int16_t> types_ids, std::span<int32_t> times,
			   std::span<int32_t> xys);
}
