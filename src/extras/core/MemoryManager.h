#pragma once

#include "engine/resources/Resources.h"

// Responds to the operating system's low-memory warning by freeing unreferenced assets.
namespace MemoryManager {
inline void ReceivedMemoryWarning() { ReleaseUnused(); }
} // namespace MemoryManager
