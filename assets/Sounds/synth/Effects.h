#pragma once

#include <string>

void MakeEffects(const std::string& folder);
