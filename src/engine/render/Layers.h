#pragma once

#include <cstdint>
#include <string_view>

// The 32 named layers by which cameras and raycasts filter scene objects.
namespace Layers {
int Index(std::string_view name); // -1 when no layer has that name
std::string_view Name(int index); // "" for unnamed layers
constexpr uint32_t Mask(int index) { return 1u << (index & 31); }
} // namespace Layers

// One bit per layer. Authored files name the layers: "Default+Ignore", or "none".
struct LayerMask {
	uint32_t bits;

	constexpr LayerMask(uint32_t bits) : bits(bits) {}
	constexpr operator uint32_t() const { return bits; }
};
