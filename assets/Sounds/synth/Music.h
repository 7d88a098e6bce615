/*
 * Declares the function that main calls to render music into a folder.
 */
#pragma once

#include <string>

void MakeMusic(const std::string& folder);
