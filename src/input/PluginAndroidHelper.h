#pragma once

#include "engine/platform/PluginHost.h"

#include <algorithm>

// Copies the arrays that platform plugins return.
namespace PluginAndroidHelper {
// Copies as many elements as both sides have. The rest of `to` is unchanged.
template<class T> void Fill(std::span<T> to, const Plugin::Array& from) {
	if (const auto* values = std::get_if<std::span<const T>>(&from))
		std::copy_n(values->begin(), std::min(values->size(), to.size()), to.begin());
}

// Reads the touch samples that the input plugin has recorded between frames.
void ReadInput(std::span<uint8_t> bufferReadWritePos, std::span<int16_t> types_ids, std::span<int32_t> times,
			   std::span<int32_t> xys);
} // namespace PluginAndroidHelper
