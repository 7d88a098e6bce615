#pragma once

// Adverts that pay for a bonus. There is no such service here yet.
namespace ADsManager {
inline bool IsADsCurrentlyShowing() { return false; }
}
