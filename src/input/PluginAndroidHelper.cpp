#include "input/PluginAndroidHelper.h"

void PluginAndroidHelper::ReadInput(std::span<uint8_t> bufferReadWritePos, std::span<int16_t> types_ids,
									std::span<int32_t> times, std::span<int32_t> xys) {
	Plugin* plugin = PluginHost::Find("com.brillmoor.eng.input.EngActivityPlugin");
	if (!plugin) return;
	const auto arrays = plugin->Arrays("GetAllSamples");
	if (arrays.size() > 0) Fill(bufferReadWritePos, arrays[0]);
	if (arrays.size() > 1) Fill(types_ids, arrays[1]);
	if (arrays.size() > 2) Fill(times, arrays[2]);
	if (arrays.size() > 3) Fill(xys, arrays[3]);
}
