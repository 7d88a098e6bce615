#pragma once

#include "engine/base/Math.h"

#include <string>
#include <string_view>
#include <vector>

// An RGBA image in memory, with its rows from the bottom up.
struct Pixels {
	int width = 0, height = 0;
	std::vector<Color32> colors;
	bool operator==(const Pixels&) const = default;
};

Pixels DecodePng(std::string_view file); // empty if the data is not a valid PNG
std::string EncodePng(const Pixels& pixels);
bool SavePng(const std::string& path, const Pixels& pixels);
