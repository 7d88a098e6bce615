#pragma once

#include <string>

// Finds the assets relative to the running executable, whether it is installed or in a build tree. If they are
// missing, returns where an installed program expects them.
std::string FindAssetFolder();
