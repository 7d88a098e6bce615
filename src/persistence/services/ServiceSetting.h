#pragma once

#include <string>
#include <string_view>

// Addresses outside the game, and the ids that services know it and its achievements by. They stand in
// assets/Pellucor/Services.txt: a name and its value on each line.
std::string ServiceSetting(std::string_view name);                     // empty for an unknown one
void SetServiceSetting(std::string_view name, std::string_view value); // overrides the file until the program ends
