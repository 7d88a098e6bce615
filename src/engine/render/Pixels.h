#pragma once

#include "engine/base/Math.h"

#include <string>
#include <string_view>
#include <vector>

// A picture in memory, rows from the bottom up.
struct Pixels {
	int width = 0, height = 0;
	std::vector<Color32> colors;
	bool operator==(const Pixels&) const = default;
};

Pixels DecodePng(std::string_view file); // of size 0 when it is no readable picture
std::string EncodePng(const Pixels& pixels);
bool SavePng(const std::string& path, const Pixels& pixels);
