#pragma once

#include <string>
#include <string_view>

// External addresses and the services' IDs for the game and its achievements. They come from
// assets/Pellucor/Services.txt, one name and value per line.
std::string ServiceSetting(std::string_view name);                     // empty if unknown
void SetServiceSetting(std::string_view name, std::string_view value); // overrides the file until the program ends
